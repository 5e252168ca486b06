namespace Gloamcraft.Client;

/// <summary>Animates how the section expands, grows with the answer and collapses again.</summary>
public sealed partial class RateAppSection
{
    private const float MoveSeconds = 0.3f, FadeSeconds = 0.2f;

    private static readonly Dimension ScoredHeight = new(320), WritingHeight = new(400), ThanksHeight = new(80);
    private static readonly Dimension FeedbackWidth = new(1320), RoomBelow = new(50);

    private bool hasExpanded, hasBegunToWrite;
    private float wantedHeight;

    private void Expand()
    {
        if (hasExpanded)
            return;

        hasExpanded = true;
        this.Fade(separatorGroup, 0, 1, MoveSeconds);
        this.Fade(submitButtonBlueSprite, 0, 1, MoveSeconds);
        GrowTo(ScoredHeight, MoveSeconds, () =>
        {
            submitButtonBlueGray.Visible = false;
            feedbackBackground.Alpha = 1;
            Animate(width => feedbackBackground.Width = width, 0, FeedbackWidth, MoveSeconds, ShowInput);
        });
    }

    private void ShowInput()
    {
        feedbackTextFild.Visible = true;
        this.Fade(feedbackTextFild, 0, 1, FadeSeconds, () => submitButton.Clickable = feedbackTextFild.Enabled = true);
        ComeIntoView();
    }

    /// <summary>
    /// The field gets space for a few lines as soon as the player starts to write, and more if the answer needs it.
    /// </summary>
    private void FitAnswer()
    {
        hasBegunToWrite |= hasExpanded && string.IsNullOrEmpty(feedbackTextFild.Text);
        if (!hasBegunToWrite || !submitButton.Enabled)
            return;

        var words = feedbackTextFild.MainLabel!;
        words.Label!.ProcessTextImmediately();
        feedbackTextFild.ForceResize();
        var needed = MathF.Max(WritingHeight, Height - feedbackGroup.Height + words.Height + 2 * words.Y);
        if (needed > wantedHeight + 1)
            GrowTo(needed, MoveSeconds, ComeIntoView);
    }

    private void Collapse()
    {
        StopAllAnimations(skipCallback: true);
        submitButton.Enabled = markGroup.Enabled = feedbackGroup.Enabled = false;
        foreach (var part in (NComponent[])[submitButton, feedbackGroup, separatorGroup, markGroup])
            this.Fade(part, 1, 0, FadeSeconds);
        this.Fade(titleGroup, 1, 0, FadeSeconds, () => GrowTo(ThanksHeight, MoveSeconds, () =>
        {
            closeGroup.VisibleAndEnabled = true;
            communityTabController.ScrollToNPS();
        }));
    }

    private void ComeIntoView() => communityTabController.ExpandComplete(Y + Height + RoomBelow);

    private void GrowTo(float height, float seconds, Action onDone)
    {
        wantedHeight = height;
        Animate(SetHeight, Height, height, seconds, onDone);
    }

    private void SetHeight(float height)
    {
        Height = height;
        communityTabController.FitContent();
    }

    private void Animate(Action<float> set, float from, float to, float seconds, Action onDone) =>
        AddAnimation(set, EasingFunctions.EaseInOutSine, from, to, seconds, callback: onDone);
}
