namespace Gloamcraft.Client;

/// <summary>The relation between the player and the displayed guild.</summary>
public enum GuildInfoButtonState
{
    /// <summary>The player is a member of another guild.</summary>
    None,
    Join,
    SeeInvite,
    Leave,
    RequestSent,
    GuildFull,
}
