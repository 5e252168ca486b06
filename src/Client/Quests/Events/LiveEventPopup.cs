namespace Gloamcraft.Client;

/// <summary>Introduces a live event.</summary>
[Shell]
public class LiveEventPopup : Popup
{
    public static LiveEventPopup? Show() => null;
}
