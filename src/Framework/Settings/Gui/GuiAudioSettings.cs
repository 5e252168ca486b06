namespace Gloamcraft.Framework;

/// <summary>The names of the GUI toolkit's sounds. This class plays none of them, but the game's subclass does.</summary>
public class GuiAudioSettings : NSettings<GuiAudioSettings>
{
    public string DropDownListDownPressSound { get; set; } = "";
    public string DropDownListDownReleaseSound { get; set; } = "";
    public string ClosePopupPressSound { get; set; } = "";
    public string ClosePopupReleaseSound { get; set; } = "";
    public string CancelOrClosePressSound { get; set; } = "";
    public string CancelOrCloseReleaseSound { get; set; } = "";
    public string ConfirmPressSound { get; set; } = "";
    public string ConfirmReleaseSound { get; set; } = "";

    /// <summary>{0} stands for the popup's name.</summary>
    public string ShowPopupSound { get; set; } = "";

    /// <summary>{0} stands for the popup's name.</summary>
    public string ClosePopupSound { get; set; } = "";
    public string BlackSlideUpSound { get; set; } = "";
    public string BlackSlideDownSound { get; set; } = "";
    public string ValueChangedPressSound { get; set; } = "";
    public string ValueChangedReleaseSound { get; set; } = "";
    public string SlidePressSound { get; set; } = "";
    public string SlideReleaseSound { get; set; } = "";
    public string PageTurnSound { get; set; } = "";
    public string CustomizationOptionReleaseSound { get; set; } = "";
    public string TabPressSound { get; set; } = "";
    public string TabReleaseSound { get; set; } = "";
    public List<string> TimeChangeSounds { get; set; } = [];

    public virtual void PlaySound(string clipName)
    {
    }
}
