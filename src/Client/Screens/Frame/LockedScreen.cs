namespace Gloamcraft.Client;

/// <summary>Shown instead of all screens except the main one until the tutorial battles are won.</summary>
public sealed class LockedScreen : MenuScreenController
{
    private const float TitleFade = 0.4f;

    [Authored(Required = true)] private NLocalizedLabel titleLabel;

    /// <summary>The localization keys of the titles, one per screen.</summary>
    [Authored] private List<string> keys = [];

    public override void Show()
    {
        base.Show();
        titleLabel.KeyTemplate = keys[MainMenuController.Instance!.CurrentScreenIndex];
        FadeAnimator.FadeIn(titleLabel, TitleFade);
    }

    public override bool TryClose()
    {
        titleLabel.Alpha = 0;
        return true;
    }
}
