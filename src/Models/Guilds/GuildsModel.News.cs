using System.Globalization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Processes news about the guild and its members from the chat.</summary>
public sealed partial class GuildsModel
{
    private const int UnknownUserId = -1, UnknownUsersAvatar = 1;

    public void ChangeMemberRoleOnClient(long userId, ClanRole newRole)
    {
        if (MyGuild?.GetClanMemberInfo(userId) is not { } member)
            return;
        member.role = newRole;
        if (newRole == ClanRole.ClanOutcast)
            RemoveMember(member);
        OnMembersChanged();
    }

    public void UpdateMemberOnClient(ClanMemberInfo member)
    {
        AddOrReplace(Members!, member, (one, other) => one.userId == other.userId);
        OnMembersChanged();
    }

    public void UpdateGuildInfoOnClient(IGuildInfo changed)
    {
        var guild = MyGuild!;
        guild.CopyProfileFrom(changed);
        guild.LastChestInfo = changed.LastChestInfo;
        guild.MembersCount = changed.MembersCount;
        guild.FounderId = changed.FounderId;
        Dispatch(GuildInfoUpdated);
        // The news about another member's claim may arrive while the player's own claim is being processed. That response
        // raises the event.
        if (guild.LastChestInfo != null)
            Dispatch(GuildChestInfoUpdated);
    }

    public void UpdateJoinRequestOnClient(JoinRequestInfo joinRequest)
    {
        AddOrReplace(JoinRequests!, joinRequest, (one, other) => one.userId == other.userId);
        Dispatch(JoinRequestUpdated);
    }

    public void RemoveJoinRequestOnClient(long userId)
    {
        if (JoinRequests is not { Count: > 0 } requests)
            return;
        requests.RemoveAll(request => request.userId == userId);
        Dispatch(JoinRequestUpdated);
    }

    public Protocol.UserInfo GetSenderUser(long senderId) => GetSenderUser(senderId.ToString(CultureInfo.InvariantCulture));

    /// <summary>Returns the member, the former member, or a placeholder with the id as its name.</summary>
    public Protocol.UserInfo GetSenderUser(string? senderId)
    {
        var known = MyGuild != null && GuildChatModel.UserIdOf(senderId) is { } id
            ? MyGuild.GetClanMemberInfo(id)?.userInfo ?? GuildChatModel.Instance.ExUsersInChat.Find(user => user.userId == id)
            : null;
        return known ?? new Protocol.UserInfo { userId = UnknownUserId, name = senderId, avatarId = UnknownUsersAvatar };
    }

    /// <summary>
    /// Requests the current state of the guild. The chat does not report battles, and its history does not contain news that was
    /// sent while the player was disconnected. Unlike <see cref="GetGuild"/>, this does not affect the chat.
    /// </summary>
    public void CatchUpWithGuild()
    {
        var guild = MyGuild;
        var heard = GuildChatModel.Instance.NewsHeard;
        Handlers.GetGuildInfo.Ask(new GetClanInfoRequest(), answer =>
        {
            // A failed answer says nothing about the membership. The next login to the chat asks again.
            if (guild == null || guild != MyGuild || !answer.status.IsSuccess())
                return;
            if (answer.clanInfo?.clan?.tag != guild.Tag)
                LeaveGuildOnClient(isKicked: true);
            else if (heard != GuildChatModel.Instance.NewsHeard)
                CatchUpWithGuild(); // The answer may be older than the news in the chat.
            else
                Adopt(GuildInfoUtil.FromProto(answer.clanInfo));
        });
    }

    private void Adopt(GuildInfo fresh)
    {
        var guild = MyGuild!;
        var known = guild.Additional!;
        var received = fresh.Additional!;
        known.GuildMembers.FindAll(member => fresh.GetClanMemberInfo(member.userId) == null).ForEach(RemoveMember);
        received.GuildMembers.ForEach(member =>
            AddOrReplace(known.GuildMembers, member, (one, other) => one.userId == other.userId));
        known.JoinRequests.Clear();
        known.JoinRequests.AddRange(received.JoinRequests);
        foreach (var request in received.CardRequests.FindAll(request => request.NumOfDonatedCard() > DonatedSoFar(request)))
        {
            Store(request);
            Dispatch(CardDonationRequestUpdated, new CardRequestEventArgs(request));
        }
        guild.CardsDonated = fresh.CardsDonated;
        guild.BattlesPlayed = fresh.BattlesPlayed;
        UpdateGuildInfoOnClient(fresh);
        Dispatch(JoinRequestUpdated);
        UpdateClanChestInfo(received.ClanChestInfo);
    }

    private void RemoveMember(ClanMemberInfo member)
    {
        Members!.Remove(member);
        GuildChatModel.Instance.AllOnlineMembers.Remove(member.userId);
        if (member.userInfo is { } user)
            GuildChatModel.Instance.ExUsersInChat.Add(user);
        foreach (var request in CardRequests!.FindAll(request => request.userId == member.userId))
        {
            CardRequests!.Remove(request);
            Dispatch(CardDonationRequestUpdated, new CardRequestEventArgs(request));
        }
    }

    private void OnMembersChanged()
    {
        MyGuild!.MembersCount = Members!.Count;
        Dispatch(GuildInfoUpdated);
    }
}
