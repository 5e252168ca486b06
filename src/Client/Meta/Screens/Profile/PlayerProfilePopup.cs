namespace Gloamcraft.Client;

/// <summary>The developers' view of the player.</summary>
[Shell]
public class PlayerProfilePopup : Popup
{
    public static PlayerProfilePopup? Show(bool scrollToReplays) => null;
}
