using System.Linq;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.UserClanJoinRequestInfo;

namespace Gloamcraft.Models;

/// <summary>The ways into a guild: joining, applying and being invited.</summary>
public sealed partial class GuildsModel
{
    /// <summary>
    /// Raised when an invitation or one of the player's own applications has been added, changed, removed or seen.
    /// </summary>
    public static readonly EventType GuildInviteOrJoinRequestChanged = EventManager.CreateEventType();
    public static readonly EventType GuildJoinRequestAccepted = EventManager.CreateEventType();
    public static readonly EventType GuildInviteRequestReceived = EventManager.CreateEventType();
    public static readonly EventType GuildJoinOrInviteRequestSeen = EventManager.CreateEventType();

    private readonly List<GuildInvite> guildInvites = [];
    private GuildInvite? newInvite;
    private readonly List<UserGuildJoinRequestInfo> guildJoinRequests = [];
    private readonly List<string> seenJoinGuildRequests = [];

    public IReadOnlyList<GuildInvite> GuildInvites => guildInvites;

    /// <summary>The player's own applications.</summary>
    public IReadOnlyList<UserGuildJoinRequestInfo> GuildJoinRequests => guildJoinRequests;
    public List<UserGuildJoinRequestInfo> RejectedGuildJoinRequests => guildJoinRequests.FindAll(request => request.IsRejected);

    /// <summary>The tags of the guilds whose applications the server has been told to delete.</summary>
    public IReadOnlyList<string> SeenJoinGuildRequests => seenJoinGuildRequests;
    public int NumOfJoinAndInviteNotifications { get; private set; }

    public void JoinOpenGuild(GuildInfo guild, Action<SimpleStatus>? onComplete = null)
    {
        if (!IsOpenToMe(guild, ClanType.PublicClan, "Cannot join guild!"))
            return;
        var request = new JoinClanRequest { tag = guild.Tag, userInfo = UserModel.Instance.UserInfo.ToProto() };
        Handlers.JoinGuild.Ask(request, answer =>
        {
            if (answer.status.IsSuccess())
                JoinGuildOnClient(GuildInfoUtil.FromProto(answer.clanInfo!));
            onComplete?.Invoke(answer.status);
        });
    }

    public void RequestToJoinGuild(GuildInfo guild, Action<SimpleStatus>? onComplete = null)
    {
        if (!IsOpenToMe(guild, ClanType.PrivateClan, "Cannot apply for selected guild!"))
            return;
        var request = new RequestToJoinClan { tag = guild.Tag, user = UserModel.Instance.UserInfo.ToProto() };
        Handlers.RequestToJoinGuild.Ask(request, answer =>
        {
            if (answer.IsSuccess())
            {
                // The new application replaces an earlier one that the guild refused.
                guildJoinRequests.RemoveAll(earlier => earlier.GuildInfo.Tag == guild.Tag);
                guildJoinRequests.Add(new UserGuildJoinRequestInfo(guild, ClanJoinRequestState.SubmittedJoinRequest));
                seenJoinGuildRequests.Remove(guild.Tag);
            }
            onComplete?.Invoke(answer.status);
        });
    }

    public void RespondToGuildInvite(string tag, bool accept, Action<GuildInvite, bool, SimpleStatus>? onComplete = null)
    {
        if (guildInvites.Find(one => one.GuildInfo.Tag == tag) is not { } invite)
        {
            NLog.FatalError(guildInvites.Count == 0 ? "No responses to respond to!" : "Cannot find invite to respond to!");
            return;
        }
        Handlers.RespondToGuildInvite.Ask(new RespondToClanInviteRequest { tag = tag, accept = accept }, answer =>
        {
            if (answer.status.IsSuccess())
            {
                guildInvites.Remove(invite);
                // A new invitation can be answered in its popup, before the list of guilds has shown it.
                NumOfJoinAndInviteNotifications = Math.Max(0, NumOfJoinAndInviteNotifications - 1);
                if (accept)
                    JoinGuildOnClient(GuildInfoUtil.FromProto(answer.clanInfo!));
                Dispatch(GuildInviteOrJoinRequestChanged);
            }
            else
            {
                GetGuild(tag); // This removes the guild from all lists if it no longer exists.
            }
            onComplete?.Invoke(invite, accept, answer.status);
        });
    }

    /// <summary>
    /// Returns the latest invitation received in this session and then forgets it. It is kept until a menu can show it.
    /// </summary>
    public GuildInvite? TakeNewInvite()
    {
        var invite = newInvite;
        newInvite = null;
        return invite;
    }

    public void RemoveJoinGuildRequest(UserGuildJoinRequestInfo? info)
    {
        if (info == null)
            return;
        MarkGuildJoinRequestsAsSeen(info.GuildInfo.Tag);
        guildJoinRequests.Remove(info);
        Dispatch(GuildInviteOrJoinRequestChanged);
    }

    /// <summary>Tells the server once to delete the application.</summary>
    public void MarkGuildJoinRequestsAsSeen(string guildTag)
    {
        if (seenJoinGuildRequests.Contains(guildTag))
            return;
        seenJoinGuildRequests.Add(guildTag);
        var request = new ClearClanJoinRequest { clanTag = guildTag };
        CameraEventManager.SendInBackground(() => Handlers.ClearGuildJoinRequest.Ask(request, answer =>
        {
            if (!answer.IsSuccess())
                EngineLog.Error("ClearGuildJoinRequest failed for guildTag: " + guildTag);
        }));
    }

    public void MarkJoinAndInviteNotificationsSeen()
    {
        NumOfJoinAndInviteNotifications = 0;
        Dispatch(GuildInviteOrJoinRequestChanged);
        Dispatch(GuildJoinOrInviteRequestSeen);
    }

    private static bool IsOpenToMe(GuildInfo guild, ClanType type, string complaint)
    {
        var isOpen = guild.Type == type && MyLevel >= guild.MinimumLevelToJoin && !guild.IsFull;
        if (!isOpen)
            NLog.FatalError(complaint);
        return isOpen;
    }

    private void InitializeOwnRequests(WizardLoginResponse response)
    {
        ForgetOwnRequests();
        guildJoinRequests.AddRange(response.clanJoinRequests.Select(UserGuildJoinRequestInfoUtil.FromProto));
        guildInvites.AddRange(response.clanInvites.Select(GuildInviteInfoUtil.FromProto));
        NumOfJoinAndInviteNotifications = IsInGuild ? 0 : guildInvites.Count + RejectedGuildJoinRequests.Count;
    }

    private void ForgetOwnRequests()
    {
        guildInvites.Clear();
        guildJoinRequests.Clear();
        seenJoinGuildRequests.Clear();
        newInvite = null;
        NumOfJoinAndInviteNotifications = 0;
    }

    private void GuildInviteReceived(int handlerCode, object? message)
    {
        newInvite = GuildInviteInfoUtil.FromProto((ClanInvite)message!);
        guildInvites.Add(newInvite);
        if (!IsInGuild)
            NumOfJoinAndInviteNotifications++;
        Dispatch(GuildInviteOrJoinRequestChanged);
        Dispatch(GuildInviteRequestReceived);
    }

    private void UserGuildJoinRequestInfoReceived(int handlerCode, object? message)
    {
        var request = UserGuildJoinRequestInfoUtil.FromProto((UserClanJoinRequestInfo)message!);
        guildJoinRequests.RemoveAll(earlier => earlier.GuildInfo.Tag == request.GuildInfo.Tag);
        if (request.State == ClanJoinRequestState.AcceptedJoinRequest)
        {
            GetOwnGuild(EnterAsAccepted);
            return;
        }
        guildJoinRequests.Add(request);
        if (!IsInGuild)
            NumOfJoinAndInviteNotifications++;
        Dispatch(GuildInviteOrJoinRequestChanged);
    }

    private void EnterAsAccepted(GuildInfo guild)
    {
        JoinGuildOnClient(guild);
        Dispatch(GuildJoinRequestAccepted);
    }
}
