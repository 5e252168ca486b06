using System.Linq;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.UserClanJoinRequestInfo.ClanJoinRequestState;

namespace Gloamcraft.Server;

/// <summary>The ways into a guild: joining a public one, applying, and being invited.</summary>
internal sealed partial class Guild
{
    public IReadOnlyList<JoinRequestInfo> Applications => stored.Applications;

    /// <summary>Whether the player can join or apply without an invitation.</summary>
    public bool IsOpenFor(Player player) =>
        Info.type != ClanType.ClosedClan && !stored.Removed.Contains(player.Id) && HasPlaceFor(player.Info.level);

    /// <summary>
    /// Counts a player who wants to enter. Returns false if too many accounts from one address have entered lately, so that
    /// nobody can fill a guild with his own accounts. It applies neither to invited players nor to the leader's own address.
    /// </summary>
    public bool HasRoomForAddressOf(Player player)
    {
        var origin = OriginOf(player);
        return GuildAffairs.Of(PlayerOf(LeaderId)).Origin == origin
            || transaction.Feature<InteractionLimits>().Take(Limits.GuildEntriesOfAddress, $"{Tag} {origin}");
    }

    public bool Join(Player player) => Info.type == ClanType.PublicClan && IsOpenFor(player) && Admit(player);

    public bool HasApplied(Player player) => stored.Applications.Exists(application => application.userId == player.Id);

    public bool Apply(Player player)
    {
        if (Info.type != ClanType.PrivateClan || !IsOpenFor(player) || !CanAdmit(player) || HasApplied(player))
            return false;
        GuildAffairs.Of(player).Origin = OriginOf(player);
        if (stored.Applications.Count >= Limits.ApplicationsToGuild)
            Reject(OldestApplicantOfBusiestAddress());
        stored.Applications.Add(new JoinRequestInfo { userId = player.Id, timestamp = Now });
        GuildAffairs.Of(player).Applications[Tag] = SubmittedJoinRequest;
        Announce(ChatMessageType.JoinRequestMessage, Describe(stored.Applications[^1]));
        transaction.Raise(new AnswerAwaited(transaction));
        return true;
    }

    public bool AnswerApplication(Player leader, long applicantId, bool accepts)
    {
        if (!IsLedBy(leader) || transaction.Find(applicantId) is not { } applicant || !HasApplied(applicant))
            return false;
        if (!accepts)
        {
            Reject(applicant);
        }
        else if (Admit(applicant))
        {
            applicant.Push(
                Handlers.UserGuildJoinRequestInfo, new UserClanJoinRequestInfo { clan = Info, state = AcceptedJoinRequest });
        }
        return !HasApplied(applicant);
    }

    /// <summary>Withdraws the player's application to the guild, or removes its refusal from the player's list.</summary>
    public static void ForgetApplication(Player player, string tag)
    {
        GuildAffairs.Of(player).Applications.Remove(tag);
        Find(player.Transaction, tag)?.CloseApplicationOf(player);
    }

    /// <summary>Withdraws all of the player's open applications.</summary>
    public static void WithdrawApplications(Player player)
    {
        var applications = GuildAffairs.Of(player).Applications;
        foreach (var (tag, _) in applications.Where(application => application.Value == SubmittedJoinRequest).ToList())
            ForgetApplication(player, tag);
    }

    /// <summary>
    /// Leaders can invite, and in a public guild every member. A repeated invitation succeeds without any effect.
    /// </summary>
    public bool Invite(Player inviter, Player invited)
    {
        var invitations = GuildAffairs.Of(invited).Invitations;
        if (!IsLedBy(inviter) && Info.type != ClanType.PublicClan || !CanAdmit(invited))
            return false;
        if (invitations.Exists(invitation => invitation.Tag == Tag))
            return true;
        var limits = transaction.Feature<InteractionLimits>();
        if (!limits.MayAsk(Tag, invited) || !limits.Take(Limits.Invitations, inviter))
            return false;
        invitations.RemoveAll(invitation => Find(transaction, invitation.Tag) == null);
        if (invitations.Count >= Limits.InvitationsOfPlayer)
            return false;
        invitations.Add(new GuildAffairs.Invitation(Tag, inviter.Id, Now));
        invited.Push(Handlers.GuildInvite, Describe(invitations[^1]));
        transaction.Raise(new AnswerAwaited(transaction));
        return true;
    }

    public bool AcceptInvitation(Player player) =>
        GuildAffairs.Of(player).Invitations.Exists(invitation => invitation.Tag == Tag) && Admit(player);

    public ClanInvite Describe(GuildAffairs.Invitation invitation) => new()
    {
        clan = Info,
        timestamp = invitation.Moment,
        inviter = transaction.FindProfile(invitation.Inviter)?.Profile,
    };

    private static bool IsFree(Player player) =>
        string.IsNullOrEmpty(player.Info.clanTag) && !RulesOf(player.Transaction).GuildsLocked(player.Info.level);

    private bool HasPlaceFor(int level) => level >= Info.requiredLevel && stored.Members.Count < Rules.MaxNumberOfMemberPerGuild;

    private bool CanAdmit(Player player) => IsFree(player) && HasPlaceFor(player.Info.level);

    private Player OldestApplicantOfBusiestAddress() => stored.Applications
        .Select(application => PlayerOf(application.userId)).GroupBy(applicant => GuildAffairs.Of(applicant).Origin)
        .MaxBy(ofAddress => ofAddress.Count())!.First();

    private string OriginOf(Player player) => transaction.Server.Chat.OriginOf(player.Id);

    private bool Admit(Player player)
    {
        if (!CanAdmit(player))
            return false;
        AddMember(player, ClanRole.ClanRegular);
        // Clients need the new member's name for the chat message that follows.
        Introduce(player);
        Post(Notice(ChatMessageType.JoinMessage, Text(player.Id)));
        return true;
    }

    private void AddMember(Player player, ClanRole role)
    {
        WithdrawApplications(player);
        GuildAffairs.Of(player).Invitations.RemoveAll(invitation => invitation.Tag == Tag);
        GuildAffairs.Of(player).KnownAs = GuildAffairs.Appearance.Of(player);
        GuildAffairs.Of(player).Origin = OriginOf(player);
        stored.Members.Add(new ClanMemberInfo { userId = player.Id, role = role, joinedTimestamp = Now });
        stored.Removed.Remove(player.Id);
        Info.membersCount = stored.Members.Count;
        Badge(player, Info);
    }

    private void Reject(Player applicant)
    {
        CloseApplicationOf(applicant);
        GuildAffairs.Of(applicant).Applications[Tag] = RejectedJoinRequest;
        applicant.Push(
            Handlers.UserGuildJoinRequestInfo, new UserClanJoinRequestInfo { clan = Info, state = RejectedJoinRequest });
    }

    private void CloseApplicationOf(Player player)
    {
        if (stored.Applications.RemoveAll(application => application.userId == player.Id) == 0)
            return;
        var message = Notice(ChatMessageType.JoinRequestProcessedMessage);
        message.parameters.Add(Text(player.Id));
        Post(message);
    }
}
