namespace Gloamcraft.Client;

/// <summary>The section of a profile that tells of the player's guild.</summary>
[Shell]
public sealed class GuildEffortController : Addon<NComponent>
{
    [Shell]
    public void Populate(UserInfo userInfo, UserGuildEffort? guildEffort)
    {
    }
}
