using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The guilds that the server recommends and those that the player has bookmarked.</summary>
public sealed partial class GuildsModel
{
    public static readonly EventType BookmarksChanged = EventManager.CreateEventType();

    private readonly List<GuildInfo> bookmarkedGuilds = [];

    public IReadOnlyList<GuildInfo> BookmarkedGuilds => bookmarkedGuilds;

    /// <summary>Null until the server has sent them.</summary>
    public List<GuildInfo>? RecommendedGuilds { get; private set; }

    public bool IsBookmarked(string tag) => bookmarkedGuilds.Exists(guild => guild.Tag == tag);

    public void GetRecommendedGuilds(Action<SimpleStatus>? onComplete = null) =>
        Handlers.GetRecommendedGuilds.Ask(new SimpleRequest(), answer =>
        {
            // A refused request has an empty answer without a time. It does not mean that there are no guilds.
            var isRefused = answer is { clanInfos.Count: 0, expiresAt: 0 };
            if (!isRefused)
                RecommendedGuilds = answer.clanInfos.ConvertAll(GuildInfoUtil.FromProto);
            onComplete?.Invoke(isRefused ? SimpleStatus.Failed : SimpleStatus.Success);
        });

    public void GetBookmarkedGuilds(Action<IReadOnlyList<GuildInfo>>? onComplete = null) =>
        Handlers.GetBookmarkedGuilds.Ask(new SimpleRequest(), answer =>
        {
            foreach (var guild in answer.clans.Select(GuildInfoUtil.FromProto))
                Remember(guild);
            onComplete?.Invoke(bookmarkedGuilds);
        });

    public void BookmarkGuild(GuildInfo guild, Action<GuildInfo, SimpleStatus>? onComplete = null) =>
        Handlers.BookmarkGuild.Ask(new BookmarkClanRequest { clanTag = guild.Tag }, answer =>
        {
            if (answer.IsSuccess())
            {
                Remember(guild);
                Dispatch(BookmarksChanged);
            }
            onComplete?.Invoke(guild, answer.status);
        });

    public void UnbookmarkGuild(GuildInfo guild, Action<GuildInfo, SimpleStatus>? onComplete = null) =>
        Handlers.UnbookmarkGuild.Ask(new UnbookmarkClanRequest { clanTag = guild.Tag }, answer =>
        {
            if (answer.IsSuccess())
            {
                bookmarkedGuilds.RemoveAll(marked => marked.Tag == guild.Tag);
                Dispatch(BookmarksChanged);
            }
            onComplete?.Invoke(guild, answer.status);
        });

    /// <summary>
    /// Removes a guild that no longer exists from all lists. The server tells only its members about its end.
    /// </summary>
    private void Forget(string tag)
    {
        bookmarkedGuilds.RemoveAll(guild => guild.Tag == tag);
        RecommendedGuilds?.RemoveAll(guild => guild.Tag == tag);
        guildInvites.RemoveAll(invite => invite.GuildInfo.Tag == tag);
        guildJoinRequests.RemoveAll(request => request.GuildInfo.Tag == tag);
        Dispatch(BookmarksChanged);
        Dispatch(GuildInviteOrJoinRequestChanged);
    }

    private void Remember(GuildInfo guild) => AddOrReplace(bookmarkedGuilds, guild, (one, other) => one.Tag == other.Tag);
}
