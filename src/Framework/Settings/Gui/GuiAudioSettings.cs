namespace Gloamcraft.Framework;

/// <summary>The names of the toolkit's own sounds. The toolkit itself is silent: the game's subclass plays them.</summary>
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

    /// <summary>{0} is the popup's name.</summary>
    public string ShowPopupSound { get; set; } = "";

    /// <summary>{0} is the popup's name.</summary>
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
