using static Gloamcraft.Client.LeaderboardsController;

namespace Gloamcraft.Client;

/// <summary>The player's own rank and the best players of the world.</summary>
public sealed class GlobalLeaderboardsTabController : UITab
{
    [Authored(Required = true)] private RankScrollableList rankList;
    [Authored(Required = true)] private SpinnerZl spinner;
    [Authored(Required = true)] private NGroup contentGroup;

    protected override void OnInitialize()
    {
        spinner.Show();
        contentGroup.VisibleAndEnabled = false;
        SafeSubscribe(LeaderboardsModel.Instance, LeaderboardsModel.LeaderboardsRefreshed, ShowRanks);
    }

    /// <summary>The ranking always contains somebody. If it is empty, it has not arrived yet.</summary>
    private void ShowRanks()
    {
        var model = LeaderboardsModel.Instance;
        if (model.GlobalPlayerLeaderboards.Count == 0)
            return;
        List<object> rows =
        [
            LegendaryLeaderboardTeaser,
            new HeaderData("leaderboards_screen_my_global_ranking_title"),
            model.Me,
            new HeaderData(
                "leaderboards_screen_global_leaderboards_title", model.GlobalPlayerLeaderboards.Count.ToStringLookup()),
            .. model.GlobalPlayerLeaderboards,
        ];
        rankList.ShowFromTop(rows);
        contentGroup.VisibleAndEnabled = true;
        spinner.Hide();
    }
}
