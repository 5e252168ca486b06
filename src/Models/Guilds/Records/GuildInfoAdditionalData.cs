using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>What is known of a guild that was asked for by itself. All but members and chest is for members only.</summary>
public sealed class GuildInfoAdditionalData(FullClanInfo full)
{
    public List<ClanMemberInfo> GuildMembers { get; } = [.. full.members];
    public ChatLoginInfo? ChatLoginInfo { get; } = full.chatInfo;

    /// <summary>Of players who want to join this guild.</summary>
    public List<JoinRequestInfo> JoinRequests { get; } = [.. full.joinRequests];

    /// <summary>The oldest first; filled and expired ones among them.</summary>
    public List<CardRequestInfo> CardRequests { get; } = [.. full.cardRequests.OrderBy(request => request.timestamp)];

    /// <summary>They come from the chat alone.</summary>
    public List<FriendlyBattleRequestInfo> BattleRequests { get; } = [];

    /// <summary>The chest that runs, or is to come.</summary>
    public ClanChestInfo? ClanChestInfo { get; private set; } = full.currentChest;

    /// <summary>When the player last asked for cards.</summary>
    public long LastCardRequestTimestamp { get; set; } = full.lastCardRequestTimestamp;

    /// <summary>The present chest stays the same object, so that a screen that holds it sees the news.</summary>
    public void UpdateClanChestInfo(ClanChestInfo? chest)
    {
        if (chest == null || ClanChestInfo is not { } held)
        {
            ClanChestInfo = chest;
            return;
        }
        (held.teaseTime, held.startTime, held.endTime) = (chest.teaseTime, chest.startTime, chest.endTime);
        (held.battleCurrency, held.level, held.cards, held.slots) = (chest.battleCurrency, chest.level, chest.cards, chest.slots);
        (held.guaranteedRares, held.guaranteedEpics) = (chest.guaranteedRares, chest.guaranteedEpics);
        ClanChestContributorInfo[] contributors = [.. chest.contributors];
        held.contributors.Clear();
        held.contributors.AddRange(contributors);
    }
}
