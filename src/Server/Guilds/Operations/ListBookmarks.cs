using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Lists the bookmarked guilds that still exist.</summary>
internal sealed class ListBookmarks() : PlayerQuery<SimpleRequest, GetBookmarksResponse>(Handlers.GetBookmarkedGuilds)
{
    protected override GetBookmarksResponse Answer(SimpleRequest request, Player player, Transaction transaction)
    {
        var answer = new GetBookmarksResponse();
        answer.clans.AddRange(
            GuildAffairs.Of(player).Bookmarks.Select(tag => Guild.Find(transaction, tag)?.Info).OfType<ClanInfo>());
        return answer;
    }
}
