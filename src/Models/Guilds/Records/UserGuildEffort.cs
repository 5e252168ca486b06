using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The player's contributions to a guild, as shown in the profile.</summary>
public class UserGuildEffort
{
    public string? Name { get; set; }
    public string? Tag { get; set; }
    public GuildEmblem Emblem { get; set; } = GuildEmblem.NoEmblem;
    public int NumOfMembers { get; set; }
    public bool IsInGuild { get; set; }
    public bool WasInGuild => !IsInGuild && !string.IsNullOrEmpty(Name);
    public ClanRole UsersRole { get; set; }
    public int CardsDonated { get; set; }
    public int CardsDonatedGuildTotal { get; set; }

    /// <summary>True if the guild has had a chest. The points are those of its last one.</summary>
    public bool ContributedToEvent { get; set; }
    public int BattleCurrencyEarned { get; set; }
    public int BattleCurrencyEarnedGuildTotal { get; set; }
}

public static class UserGuildEffortUtil
{
    public static UserGuildEffort FromProto(UserClanEffort effort, long userId)
    {
        var contributors = effort.clanInfo?.lastChestInfo?.contributors;
        return new UserGuildEffort
        {
            Name = effort.clanInfo?.name,
            Tag = effort.clanInfo?.tag,
            Emblem = effort.clanInfo?.badgeId ?? GuildEmblem.NoEmblemId,
            NumOfMembers = effort.clanInfo?.membersCount ?? 0,
            IsInGuild = effort.inClanNow,
            UsersRole = effort.usersRole,
            CardsDonated = effort.cardsDonated,
            CardsDonatedGuildTotal = effort.cardsDonatedClanTotal,
            ContributedToEvent = contributors != null,
            BattleCurrencyEarned = contributors?.Where(one => one.userId == userId).Sum(one => one.amount) ?? 0,
            BattleCurrencyEarnedGuildTotal = contributors?.Sum(one => one.amount) ?? 0,
        };
    }
}
