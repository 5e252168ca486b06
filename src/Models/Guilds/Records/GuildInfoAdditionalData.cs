using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// Detailed data of a guild. It is only available for a guild that was requested individually. Everything except the members
/// and the chest is sent only to members.
/// </summary>
public sealed class GuildInfoAdditionalData(FullClanInfo full)
{
    public List<ClanMemberInfo> GuildMembers { get; } = [.. full.members];
    public ChatLoginInfo? ChatLoginInfo { get; } = full.chatInfo;

    /// <summary>The applications of players who want to join this guild.</summary>
    public List<JoinRequestInfo> JoinRequests { get; } = [.. full.joinRequests];

    /// <summary>Sorted with the oldest first. Includes filled and expired requests.</summary>
    public List<CardRequestInfo> CardRequests { get; } = [.. full.cardRequests.OrderBy(request => request.timestamp)];

    /// <summary>These are received only through the chat.</summary>
    public List<FriendlyBattleRequestInfo> BattleRequests { get; } = [];

    /// <summary>The chest that is running or announced.</summary>
    public ClanChestInfo? ClanChestInfo { get; private set; } = full.currentChest;

    /// <summary>The time of the player's last card request.</summary>
    public long LastCardRequestTimestamp { get; set; } = full.lastCardRequestTimestamp;

    /// <summary>Updates the existing object, so that screens that hold a reference to it show the new values.</summary>
    public void UpdateClanChestInfo(ClanChestInfo? chest)
    {
        if (chest == null || ClanChestInfo is not { } held)
        {
            ClanChestInfo = chest;
            return;
        }
        held.teaseTime = chest.teaseTime;
        held.startTime = chest.startTime;
        held.endTime = chest.endTime;
        held.battleCurrency = chest.battleCurrency;
        held.level = chest.level;
        held.cards = chest.cards;
        held.slots = chest.slots;
        held.guaranteedRares = chest.guaranteedRares;
        held.guaranteedEpics = chest.guaranteedEpics;
        ClanChestContributorInfo[] contributors = [.. chest.contributors];
        held.contributors.Clear();
        held.contributors.AddRange(contributors);
    }
}
