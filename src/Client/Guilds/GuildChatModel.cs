namespace Gloamcraft.Client;

/// <summary>The chat of the player's guild.</summary>
[Shell]
public partial class GuildChatModel : BaseModelZl<GuildChatModel>
{
    /// <summary>The player has asked the guild for a friendly battle.</summary>
    [Shell] public bool IsChallengingGuild => false;
}
