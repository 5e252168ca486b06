using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>An invitation that the player has not answered yet.</summary>
/// <param name="UserName">The name of the player who sent the invitation.</param>
public sealed record GuildInvite(GuildInfo GuildInfo, string UserName);

public static class GuildInviteInfoUtil
{
    public static GuildInvite FromProto(ClanInvite invite) =>
        new(GuildInfoUtil.FromProto(invite.clan!), invite.inviter?.name ?? "");

    public static ClanInvite ToProto(this GuildInvite invite) => new() { clan = invite.GuildInfo.ToProto() };
}
