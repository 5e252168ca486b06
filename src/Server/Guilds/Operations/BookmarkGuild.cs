using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class BookmarkGuild() : PlayerOperation<BookmarkClanRequest, SimpleResponse>(Handlers.BookmarkGuild)
{
    protected override SimpleResponse? Answer(BookmarkClanRequest request, Player player, Transaction transaction)
    {
        var bookmarks = GuildAffairs.Of(player).Bookmarks;
        bookmarks.RemoveAll(tag => tag == request.clanTag || Guild.Find(transaction, tag) == null);
        if (bookmarks.Count >= Limits.Bookmarks || Guild.Find(transaction, request.clanTag) is not { } guild)
            return null;
        bookmarks.Add(guild.Tag);
        return Success;
    }
}
