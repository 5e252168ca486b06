namespace Gloamcraft.Client;

/// <summary>Stands in for every screen but the main one until the tutorial's battles are won.</summary>
public sealed class LockedScreen : MenuScreenController
{
    private const float TitleFade = 0.4f;

    [Authored(Required = true)] private NLocalizedLabel titleLabel;

    /// <summary>The title's text for each screen.</summary>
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
