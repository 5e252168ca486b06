namespace Gloamcraft.Client;

/// <summary>A tip that consists of one picture. It is closed only with its own button.</summary>
public sealed class TutorialQuickTipPopup : Popup
{
    public const string TemplatePath = "UIPrefabs/Popups/Tutorial/TutorialQuickTipPopup";

    [Authored(Required = true)] private UITexture quickTipTexture;

    private Action? onCloseHandler;

    public static TutorialQuickTipPopup Show(Texture picture, Action? closeHandler)
    {
        var popup = GuiUtil.InstantiatePopup<TutorialQuickTipPopup>(TemplatePath)!;
        popup.quickTipTexture.mainTexture = picture;
        popup.onCloseHandler = closeHandler;
        popup.DisplayPopup();
        return popup;
    }

    public override void PerformDefaultAction()
    {
    }

    protected override void OnClose()
    {
        base.OnClose();
        onCloseHandler?.Invoke();
    }
}
