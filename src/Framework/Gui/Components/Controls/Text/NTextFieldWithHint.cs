/*
 * Shows either the hint or the main label, and changes the background sprite with the focus.
 * CreateContent builds the hint, and OnStart corrects the labels for a text that is already there.
 * From then on OnFocusChanged does the switching: gaining the focus hides the hint even while the
 * text is empty, and losing it brings the hint back only if the text is still empty.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// A text field that shows a hint while it is empty and has no focus, and another background while it has the focus.
/// </summary>
public class NTextFieldWithHint : NTextField
{
    public const string HintLabelName = "HintLabel";

    [Authored] private NLabel? hintLabel;
    [Authored] private string activeBackgroundSpriteName = BackgroundSpriteName;
    [Authored] private string inactiveBackgroundSpriteName = BackgroundSpriteName;

    public NLabel? HintLabel { get => hintLabel.OrNull(); set => hintLabel = value; }

    /// <summary>
    /// Only stores the name, so the sprite on screen changes with the next change of focus.
    /// </summary>
    public string ActiveBackgroundSpriteName
    {
        get => activeBackgroundSpriteName;
        set => activeBackgroundSpriteName = value ?? throw new ArgumentNullException(nameof(ActiveBackgroundSpriteName));
    }

    public string InactiveBackgroundSpriteName
    {
        get => inactiveBackgroundSpriteName;
        set => inactiveBackgroundSpriteName = value ?? throw new ArgumentNullException(nameof(InactiveBackgroundSpriteName));
    }

    /// <summary>
    /// Each label is handled on its own, so a missing one doesn't stop the other from being
    /// switched.
    /// </summary>
    public void ToggleHintVisibility(bool visible)
    {
        if (HintLabel is { } hint)
            hint.Visible = visible;
        if (MainLabel is { } label)
            label.Visible = !visible;
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        hintLabel = AddLine(HintLabelName, new Color(0.45f, 0.4f, 0.35f));
        Resize(initialWidth, initialHeight);
        ShowBackground(inactiveBackgroundSpriteName);
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (!string.IsNullOrEmpty(Text))
            ToggleHintVisibility(false);
    }

    protected override void OnFocusChanged()
    {
        base.OnFocusChanged();
        ShowBackground(InFocus ? activeBackgroundSpriteName : inactiveBackgroundSpriteName);
        if (InFocus)
            ToggleHintVisibility(false);
        else if (string.IsNullOrEmpty(Text))
            ToggleHintVisibility(true);
    }

    private void ShowBackground(string sprite)
    {
        if (Background?.Sprite is { } behind)
            behind.SpriteName = sprite;
    }
}
