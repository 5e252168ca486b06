using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>An invitation that the player has not answered.</summary>
/// <param name="UserName">Of who invites.</param>
public sealed record GuildInvite(GuildInfo GuildInfo, string UserName);

public static class GuildInviteInfoUtil
{
    public static GuildInvite FromProto(ClanInvite invite) =>
        new(GuildInfoUtil.FromProto(invite.clan!), invite.inviter?.name ?? "");

    public static ClanInvite ToProto(this GuildInvite invite) => new() { clan = invite.GuildInfo.ToProto() };
}
