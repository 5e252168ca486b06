namespace Gloamcraft.Client;

/// <summary>A player's profile.</summary>
[Shell]
public class UserDetailsPopup : Popup
{
    public static UserDetailsPopup? Show(UserInfo userInfo, UserGuildEffort? guildEffort, bool scrollToReplays) => null;
}
