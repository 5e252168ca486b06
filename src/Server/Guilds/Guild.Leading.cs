using System.Linq;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.ClanRole;

namespace Gloamcraft.Server;

/// <summary>Founding and editing a guild, changing ranks, and leaving.</summary>
internal sealed partial class Guild
{
    /// <summary>Characters that cannot be confused with each other.</summary>
    private const string TagCharacters = "23456789CGJLPQRUVY";
    private const int TagLength = 5;

    /// <summary>Founds a guild. The caller charges the price. Returns null if the founder or the data is not valid.</summary>
    public static Guild? Found(Player founder, GuildProfile profile)
    {
        var transaction = founder.Transaction;
        if (!IsFree(founder) || !profile.IsValid(transaction))
            return null;
        var stored = new GuildRecord { Info = { tag = FreeTag(transaction), founderId = founder.Id } };
        profile.WriteInto(stored.Info);
        var guild = new Guild(transaction, transaction.Records.Put(stored.Info.tag, stored));
        stored.Chest = guild.NextChest();
        guild.AddMember(founder, ClanLeader);
        guild.Announce(ChatMessageType.ClanCreatedMessage, new ClanCreatedMessageParams { founderId = founder.Id });
        return guild;
    }

    public bool Edit(Player editor, GuildProfile profile)
    {
        if (!IsLedBy(editor) || !profile.IsValid(transaction))
            return false;
        profile.WriteInto(Info);
        stored.Members.ForEach(member => Badge(PlayerOf(member.userId), Info));
        Announce(ChatMessageType.ClanUpdateMessage, Info);
        return true;
    }

    /// <summary>Promotes or demotes a member by one rank. A regular member who is demoted is removed from the guild.</summary>
    public bool ChangeRole(Player actor, long memberId, ClanRole role)
    {
        if (!IsLedBy(actor) || memberId == actor.Id || MemberWith(memberId) is not { } member)
            return false;
        var isAllowed = (member.role, role) switch
        {
            (ClanRegular, ClanOutcast) or (ClanColeader, ClanRegular) => true,
            (ClanRegular, ClanColeader) =>
                stored.Members.Count(one => one.role == ClanColeader) < Rules.MaxNumberOfCoLeadersPerGuild,
            (ClanColeader, ClanLeader) => LeaderId == actor.Id,
            _ => false,
        };
        if (!isAllowed)
            return false;
        Appoint(member, role, actor);
        if (role == ClanOutcast)
            RememberRemoval(memberId);
        if (role == ClanLeader)
            Appoint(MemberWith(actor.Id)!, ClanColeader, actor);
        return true;
    }

    /// <summary>Leaves the guild. The leader can leave only as the last member, and the guild ends then.</summary>
    public bool Leave(Player player)
    {
        if (LeaderId == player.Id && stored.Members.Count > 1)
            return false;
        Appoint(MemberWith(player.Id)!, ClanOutcast, player);
        if (stored.Members.Count == 0)
            End();
        return true;
    }

    /// <summary>
    /// Leaves the guild before the account is deleted. If the player was the leader, the longest member of the highest rank
    /// becomes the leader.
    /// </summary>
    public void LeaveBeforeDeletion(Player player)
    {
        var successor = stored.Members.Where(member => member.userId != player.Id)
            .MinBy(member => (member.role, member.joinedTimestamp));
        if (successor != null && LeaderId == player.Id)
        {
            MemberWith(player.Id)!.role = ClanRegular;
            Appoint(successor, ClanLeader, player);
        }
        Leave(player);
    }

    private static string FreeTag(Transaction transaction)
    {
        string tag = new(transaction.Random.GetItems<char>(TagCharacters, TagLength));
        return Find(transaction, tag) == null ? tag : FreeTag(transaction);
    }

    private static void Badge(Player player, ClanInfo? guild)
    {
        player.Info.clanTag = guild?.tag ?? "";
        player.Info.clanName = guild?.name ?? "";
        player.Info.clanBadgeId = guild?.badgeId ?? 0;
    }

    private void Appoint(ClanMemberInfo member, ClanRole role, Player initiator)
    {
        if (role == ClanOutcast)
            RemoveMember(PlayerOf(member.userId));
        member.role = role;
        Announce(ChatMessageType.PromotionMessage,
            new PromotionMessageParams { userId = member.userId, newPosition = role, initiatorUserId = initiator.Id });
        // Close the chat session after the announcement, which tells the player about the removal.
        if (role == ClanOutcast)
            transaction.Server.Chat.Dismiss(transaction, Tag, member.userId);
    }

    private void RememberRemoval(long player)
    {
        stored.Removed.Add(player);
        if (stored.Removed.Count > Limits.RemovedMembers)
            stored.Removed.RemoveAt(0);
    }

    private void RemoveMember(Player player)
    {
        FriendlyBattles.Cancel(player);
        var effort = GuildAffairs.Of(player).FormerEffort = EffortOf(player);
        effort.inClanNow = false;
        stored.Members.RemoveAll(member => member.userId == player.Id);
        stored.CardRequests.RemoveAll(request => request.userId == player.Id);
        Info.membersCount = stored.Members.Count;
        Badge(player, null);
    }

    private void End()
    {
        foreach (var application in stored.Applications.ToList())
            Reject(PlayerOf(application.userId));
        transaction.Server.Chat.Forget(transaction, Tag);
        transaction.Records.Remove<GuildRecord>(Tag);
    }
}
