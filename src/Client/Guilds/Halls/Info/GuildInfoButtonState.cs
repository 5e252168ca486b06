namespace Gloamcraft.Client;

/// <summary>How the player stands to the guild that is shown.</summary>
public enum GuildInfoButtonState
{
    /// <summary>A member of another.</summary>
    None,
    Join,
    SeeInvite,
    Leave,
    RequestSent,
    GuildFull,
}
