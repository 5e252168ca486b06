using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class EditGuild() : PlayerOperation<EditClanRequest, SimpleResponse>(Handlers.EditGuild)
{
    protected override SimpleResponse? Answer(EditClanRequest request, Player player, Transaction transaction)
    {
        var profile = new GuildProfile(
            request.name, request.description, request.badgeId, request.type, request.requiredLevel, request.countryCode);
        return Guild.Of(player)?.Edit(player, profile) == true ? Success : null;
    }
}
