using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ChangeMemberRole() : PlayerOperation<SetMemberRoleRequest, SetMemberRoleResponse>(Handlers.SetNewRole)
{
    protected override SetMemberRoleResponse? Answer(SetMemberRoleRequest request, Player player, Transaction transaction) =>
        Guild.Of(player) is { } guild && guild.ChangeRole(player, request.memberId, request.role)
            ? new() { status = SimpleStatus.Success, memberRole = request.role, userRole = guild.MemberWith(player.Id)!.role }
            : null;
}
