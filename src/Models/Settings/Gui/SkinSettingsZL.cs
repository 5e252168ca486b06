namespace Gloamcraft.Models;

[InjectInstantiator(InjectionOrder.Game, typeof(SkinSettings))]
public class SkinSettingsZL : SkinSettings
{
    public SkinSettingsZL()
    {
        BackgroundDisablerPath = "UIPrefabs/Popups/BackgroundDisabler";
        ToastVerticalPositionRelativeToScreen = 0.75f;
        ToastPath = "UIPrefabs/Common/Toasts/ToastZL";
        AlertPopupPath = "UIPrefabs/Popups/AlertPopup";
        HintOverlayPath = "UIPrefabs/Hint/HintOverlay";
        PopupForDropDownPath = "UIPrefabs/Popups/PopupForDropDown";
    }
}
