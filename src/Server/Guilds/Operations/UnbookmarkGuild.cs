using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class UnbookmarkGuild() : PlayerOperation<UnbookmarkClanRequest, SimpleResponse>(Handlers.UnbookmarkGuild)
{
    protected override SimpleResponse Answer(UnbookmarkClanRequest request, Player player, Transaction transaction)
    {
        GuildAffairs.Of(player).Bookmarks.Remove(request.clanTag ?? "");
        return Success;
    }
}
