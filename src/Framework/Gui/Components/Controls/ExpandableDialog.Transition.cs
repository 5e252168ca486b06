/*
 * Runs an animated change of the dialog as a chain in which each stage starts the next from its
 * callback: StartAnimations fades out, ResizeBackground resizes, FadeIn shows the new content and
 * EndTransition enables it. The caller must set the state and the content index first, because
 * IsOpen here means the state being entered. Each stage starts from the current alpha or size,
 * which lets a change take over from an interrupted one.
 */
namespace Gloamcraft.Framework;

public partial class ExpandableDialog
{
    private NAnimation? fadeOutAnimation;
    private NAnimation? resizeAnimation;
    private NAnimation? fadeInAnimation;

    private void StopAnimations()
    {
        NAnimator.StopAndClearAnimation(ref fadeOutAnimation, true);
        NAnimator.StopAndClearAnimation(ref resizeAnimation, true);
        NAnimator.StopAndClearAnimation(ref fadeInAnimation, true);
    }

    private void StartAnimations(NComponent? previous)
    {
        StopAnimations();
        var incoming = IsOpen ? ExpandedContent : BasicContent;
        // The content being left, whose alpha sets the length of the fade. When opening, that is
        // the previous expanded content or else the basic one.
        var main = IsOpen ? previous ?? BasicContent : ExpandedContent;
        // Each alpha is stored with its content, so that the fade scales from the level at which
        // it started: 0.6 becomes 0.3 halfway through the value range. Contents left half visible
        // by an interrupted change fade out too.
        var outgoing = new List<(NComponent Content, float Alpha)>();
        if (IsOpen && BasicContent is { } basic)
            outgoing.Add((basic, basic.Alpha));
        foreach (var content in expandedContents)
        {
            if (content.Alive() && content != incoming)
                outgoing.Add((content, content.Alpha));
        }

        var duration = 0f;
        if (main.Alive())
        {
            // A half faded content needs half the time: 0.5 * 0.2 s = 0.1 s. Without a living main
            // content the duration is 0.
            duration = main.Alpha * fadeOutDuration;
            main.Enabled = false;
        }

        fadeOutAnimation = AddAnimation(
            t => outgoing.ForEach(item => item.Content.Alpha = item.Alpha * t),
            EasingFunctions.EaseInSine, 1f, 0f, duration, callback: () =>
            {
                outgoing.ForEach(item => item.Content.Visible = false);
                // The size from which a complete change would have started. When opening from the
                // basic content there is no previous one, so the shrunk size is used.
                var left = IsOpen ? previous : ExpandedContent;
                var previousSize = left.Alive()
                    ? new Vector2(left.Width, left.Height)
                    : expandableBackgroundSizeWhenShrinked.Vector2;
                Dispatch(DialogOldContentFadedOut, new EventArgs(this, true, true));
                ResizeBackground(previousSize, incoming);
            });
    }

    private void ResizeBackground(Vector2 previousSize, NComponent? incoming)
    {
        if (ExpandableBackground is not { } behind)
            return;
        var start = new Vector2(behind.Width, behind.Height);
        var startAlpha = behind.Alpha;
        var target = SizeOfState;
        var targetAlpha = IsOpen ? 1f : 0f;
        var duration = backgroundResizingDuration;
        if (tryToMakeBackgroundResizingDurationShorter)
            duration *= 1f - ShareDone(start, previousSize, target);
        // The lerps are unclamped, so an easing function that overshoots can carry the background
        // past its target for a moment.
        resizeAnimation = AddAnimation(
            t =>
            {
                behind.Alpha = Scalar.LerpUnclamped(startAlpha, targetAlpha, t);
                if (ResizesHeight)
                {
                    behind.Height = Scalar.LerpUnclamped(start.y, target.y, t);
                    OnBackgroundHeightChanged();
                }

                if (ResizesWidth)
                {
                    behind.Width = Scalar.LerpUnclamped(start.x, target.x, t);
                    OnBackgroundWidthChanged();
                }
            },
            ResizeEasingFunction, 0f, 1f, duration, callback: () =>
            {
                Dispatch(DialogBackgroundResized, new EventArgs(this, true, true));
                FadeIn(incoming);
            });
    }

    /// <summary>Returns which fraction of the size change was already done when it was interrupted.</summary>
    private float ShareDone(Vector2 start, Vector2 previous, Vector2 target)
    {
        var horizontal = ShareDone(start.x, previous.x, target.x);
        var vertical = ShareDone(start.y, previous.y, target.y);
        // With both directions active the smaller share counts, so the axis that has further to go
        // sets the duration.
        return !ResizesWidth ? vertical : ResizesHeight ? MathF.Min(horizontal, vertical) : horizontal;
    }

    private float ShareDone(float start, float previous, float target)
    {
        // When opening, a background at 150 on the way from 100 to 300 has done 50 of 200, a share
        // of 0.25, so a duration of 0.35 s becomes 0.2625 s. A distance of about 0 counts as done,
        // which avoids dividing by zero.
        var (done, whole) = IsOpen ? (start - previous, target - previous) : (previous - start, previous);
        return MathUtil.Approximately(whole, 0f) ? 1f : done / whole;
    }

    private void FadeIn(NComponent? incoming)
    {
        if (incoming.Alive())
        {
            // Made visible here but enabled only in EndTransition, once the fade is over. An alpha
            // of 0.4 leaves 0.6 * 0.15 s = 0.09 s to fade.
            incoming.Visible = true;
            if (!MathUtil.Approximately(incoming.Alpha, 1f))
            {
                fadeInAnimation = AddAnimation(
                    alpha => incoming.Alpha = alpha, EasingFunctions.EaseInSine, incoming.Alpha, 1f,
                    (1f - incoming.Alpha) * FadeInDuration, callback: () => EndTransition(incoming));
                return;
            }
        }

        // Reached when the content is missing or already opaque, so that the end of the transition
        // is announced in these cases too.
        EndTransition(incoming);
    }

    private void EndTransition(NComponent? incoming)
    {
        if (incoming.Alive())
            incoming.Enabled = true;
        Dispatch(DialogStateTransitionEnded, new EventArgs(this, true, true));
    }
}
