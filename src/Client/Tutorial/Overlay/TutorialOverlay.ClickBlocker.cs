namespace Gloamcraft.Client;

public static partial class TutorialOverlay
{
    private static ClickBlocker? clickBlocker;

    public static bool ClickBlockerActive => clickBlocker.Alive();

    /// <summary>There is at most one blocker, however often this is called.</summary>
    public static ClickBlocker ShowClickBlocker(bool showTapToContinue)
    {
        clickBlocker = clickBlocker.OrNull() ?? ClickBlocker.Create();
        clickBlocker.VisibleAndEnabled = true;
        clickBlocker.TapToContinueGroup.Visible = showTapToContinue;
        // "Click to continue" is shown at the same place.
        if (showTapToContinue)
            BattleToaster.Hide();
        return clickBlocker;
    }

    public static void HideClickBlocker()
    {
        clickBlocker.OrNull()?.SceneObject.Destroy();
        clickBlocker = null;
    }
}
