using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.UserClanJoinRequestInfo;

namespace Gloamcraft.Models;

/// <summary>The player's own application to a guild.</summary>
public sealed record UserGuildJoinRequestInfo(GuildInfo GuildInfo, ClanJoinRequestState State)
{
    public bool IsRejected => State == ClanJoinRequestState.RejectedJoinRequest;
}

public static class UserGuildJoinRequestInfoUtil
{
    public static UserGuildJoinRequestInfo FromProto(UserClanJoinRequestInfo request) =>
        new(GuildInfoUtil.FromProto(request.clan!), request.state);

    public static UserClanJoinRequestInfo ToProto(this UserGuildJoinRequestInfo request) =>
        new() { clan = request.GuildInfo.ToProto(), state = request.State };
}
