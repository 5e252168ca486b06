namespace Gloamcraft.Framework;

/// <summary>A speech bubble with a text.</summary>
public class HintGroup : InPlacePopupGroup
{
    [Authored] private NLabel? hintLabel;
    private ITimerInfo? fadeOutTimer;

    public NLabel? HintLabel => hintLabel.OrNull();

    /// <summary>Shows the hint at its current position. If a time in seconds is given, the hint fades out after it.</summary>
    public void Show(string text, float fadeOutTime = 0f)
    {
        NTimer.TerminateAndClear(ref fadeOutTimer);
        StopAllAnimations(skipCallback: true);
        VisibleAndEnabled = true;
        SetText(text);
        if (hintLabel!.Parent is { } holder)
        {
            AutofitUtil.FitToVerticalLayout(holder);
            AutofitUtil.FitToVerticalLayout(this);
        }
        Parent?.ForceResize();
        Alpha = 1f;
        if (fadeOutTime > 0f)
            fadeOutTimer = InvokeAfterSeconds(fadeOutTime, () => HideHint(animate: true));
    }

    public void Hide()
    {
        NTimer.TerminateAndClear(ref fadeOutTimer);
        HideHint(animate: true);
    }

    public void ShowHintAtNComponent(
        NComponent component, string text, bool animate, ArrowDirection direction = ArrowDirection.Unspecified)
    {
        hintLabel!.Label!.Text = text;
        ShowHintAtNComponent(component, animate, direction);
    }

    public void ShowHintAtArea(
        float x, float y, float width, float height, string text, bool animate,
        ArrowDirection direction = ArrowDirection.Unspecified)
    {
        hintLabel!.Label!.Text = text;
        ShowHintAtArea(x, y, width, height, animate, direction);
    }

    /// <summary>Resizes the hint to its text. The padding is that of the previous arrow direction.</summary>
    protected override void OnPopupShow(ArrowDirection direction)
    {
        base.OnPopupShow(direction);
        hintLabel!.Label!.ProcessTextImmediately();
        Resize(hintLabel.Width + 2f * Padding(ArrowDirection.Left), hintLabel.Height + 2f * Padding(ArrowDirection.Up));
    }

    private void SetText(string text)
    {
        hintLabel!.Label!.Text = text;
        hintLabel.Label.ProcessTextImmediately();
    }
}
