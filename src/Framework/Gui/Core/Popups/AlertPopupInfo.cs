namespace Gloamcraft.Framework;

/// <summary>Describes an alert. Callers usually copy a preset and change a few values.</summary>
public struct AlertPopupInfo
{
    public enum ButtonAlignment
    {
        Center = 0,
        Left = 1,
        Right = 2,
    }

    public AlertPopupInfo(
        Pivot messageAlignment, ButtonAlignment buttonGroupAlignment, bool closeVisible,
        string? cancelButtonString, string? confirmButtonString, string? imageUrl = "", UIAtlas? imageAtlas = null)
    {
        Message = "";
        Title = "";
        MessageAlignment = messageAlignment;
        ButtonGroupAlignment = buttonGroupAlignment;
        CloseVisible = closeVisible;
        CancelButtonString = cancelButtonString;
        ConfirmButtonString = confirmButtonString;
        ImageURL = imageUrl;
        ImageAtlas = imageAtlas;
        ConfirmButtonVisible = true;
        CancelButtonVisible = true;
        ImageAlignment = Pivot.Center;
    }

    /// <summary>Reads the texts from the settings at each access, because the player may change the language.</summary>
    public static AlertPopupInfo CancelConfirmPopup => Preset(Texts.CancelButtonText, Texts.ConfirmButtonText, false);
    public static AlertPopupInfo YesNoPopup => Preset(Texts.NoButtonText, Texts.YesButtonText, false);
    public static AlertPopupInfo OkPopup => Preset(null, Texts.ConfirmButtonText, false);
    public static AlertPopupInfo SavePopup => Preset(Texts.NoButtonText, Texts.YesButtonText, true);

    public string Message { get; set; }
    public string Title { get; set; }

    /// <summary>The name of a sprite or the address of a picture. If it is blank, there is no picture.</summary>
    public string? ImageURL { get; set; }
    public UIAtlas? ImageAtlas { get; set; }
    public bool CloseVisible { get; set; }
    public bool ConfirmButtonVisible { get; set; }
    public bool CancelButtonVisible { get; set; }

    /// <summary>Whether the confirm button ends or leaves something, and should look accordingly.</summary>
    public bool ConfirmIsFarewell { get; set; }

    /// <summary>If it is blank, the button is hidden.</summary>
    public string? CancelButtonString { get; set; }
    public string? ConfirmButtonString { get; set; }
    public Pivot MessageAlignment { get; set; }
    public Pivot ImageAlignment { get; set; }
    public ButtonAlignment ButtonGroupAlignment { get; set; }

    /// <summary>Returns a copy for an error message, which also names the log file.</summary>
    public readonly AlertPopupInfo NamingLog() => LogFile.ShownPath is { } path
        ? this with { Message = Message + "\n\n" + NLocalization.Get("alert_log", [path]) }
        : this;

    private static PopupSettings Texts => PopupSettings.Instance;

    private static AlertPopupInfo Preset(string? cancel, string? confirm, bool closeVisible) =>
        new(Pivot.Center, ButtonAlignment.Center, closeVisible, cancel, confirm);
}
