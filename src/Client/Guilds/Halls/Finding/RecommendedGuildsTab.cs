using System.Linq;

namespace Gloamcraft.Client;

/// <summary>
/// The first page for a player without a guild. It shows invitations, refusals, and guilds that accept the player.
/// </summary>
public sealed class RecommendedGuildsTab : GuildBaseTab
{
    private const int SeenFirst = 8;
    private const float SecondsBetweenAttempts = 5;

    [Authored(Required = true)] private GuildsScrollableList guildsList;

    /// <summary>Informs the player once about being removed from a guild.</summary>
    [Authored(Required = true)] private NGroup headerTopGroup;

    private static GuildsModel Guilds => GuildsModel.Instance;

    public override void Initialize()
    {
        base.Initialize();
        SafeSubscribe(Guilds, GuildsModel.GuildInviteOrJoinRequestChanged, PopulateView);
        SafeSubscribe(Guilds, GuildsModel.BookmarksChanged, PopulateView);
        SafeSubscribe(guildsList.MainPanel, NDraggableContentHolder.OnDraggableContentMoved, ProcessAllVisibleGuildJoinRequests);
        AskForGuilds();
        Repeat(SecondsBetweenAttempts, () =>
        {
            if (Guilds.RecommendedGuilds == null)
                AskForGuilds();
        });
        PopulateView();
    }

    public override void Selected()
    {
        base.Selected();
        if (MainMenuController.Instance?.CurrentScreenIndex != MainMenuController.GuildsScreenIndex)
            return;
        var wasRemoved = UserPlayerPrefs.CachedGuildName.IsStored && !Guilds.IsInGuild;
        if (wasRemoved)
        {
            headerTopGroup.MainLabel!.Label!.Text =
                NLocalization.Get("guild_header_kicked_from_guild", [UserPlayerPrefs.CachedGuildName.GetString()]);
            Guilds.RefreshCachedGuildName();
        }
        headerTopGroup.VisibleEnabledAndIncludeInLayout = wasRemoved;
        headerTopGroup.Parent!.ForceResize();
        ProcessAllVisibleGuildJoinRequests();
        // A friend may have founded a guild since the list was last fetched.
        if (Guilds.RecommendedGuilds != null)
            AskForGuilds();
    }

    protected override void InitializeGuildHeaderOnSelected() => guildScreen?.SetGuildHeaderActive(false, false, true, false);

    /// <summary>The request must not belong to the click that has opened the page, so that it can be opened again.</summary>
    private void AskForGuilds() => CameraEventManager.SendInBackground(
        () => Guilds.GetRecommendedGuilds(_ => this.OrNull()?.PopulateView()));

    private void PopulateView()
    {
        List<object> items = [.. Guilds.GuildInvites, .. Guilds.RejectedGuildJoinRequests];
        items.Add(Guilds.RecommendedGuilds is [] ? "guild_recommended_none" : "guild_recommended");
        items.AddRange(Guilds.RecommendedGuilds ?? (IEnumerable<object>)[GuildRenderer.Spinner]);
        // Each emblem is drawn by its own background task. Drawing them one after the other would delay the list.
        foreach (var guild in items.OfType<GuildInfo>().Take(SeenFirst))
            _ = Platform.Texture.DrawAhead([guild.Emblem.Texture]);
        guildsList.DataProvider = items;
        ProcessAllVisibleGuildJoinRequests();
    }

    /// <summary>
    /// Refusals that the player has seen are reported to the server, so that they do not appear again after the next login.
    /// </summary>
    private void ProcessAllVisibleGuildJoinRequests()
    {
        if (Guilds.GuildJoinRequests.Count == 0 || !MainMenuController.IsOnGuildScreen
            || guildsList.DataProvider is not { } items)
        {
            return;
        }
        var first = guildsList.FirstFullyVisibleRendererIndex;
        var last = guildsList.LastFullyVisibleRendererIndex;
        for (var index = Math.Max(0, first); index <= last; index++)
        {
            // The row may be older than a new application to the same guild, which must not be deleted.
            if (items[index] is UserGuildJoinRequestInfo refusal && Guilds.RejectedGuildJoinRequests.Contains(refusal))
                Guilds.MarkGuildJoinRequestsAsSeen(refusal.GuildInfo.Tag);
        }
    }
}
