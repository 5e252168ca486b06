namespace Gloamcraft.Client;

/// <summary>The screen with quests and rankings. A click on a player opens the profile.</summary>
public sealed class LeaderboardsController : ScreenWithNavigation
{
    /// <summary>Represents the row about the legendary arena in a list.</summary>
    public const int LegendaryLeaderboardTeaser = 1389;

    private const int FriendsTab = 1;
    private const float SecondsBetweenAttempts = 5;

    public QuestsTabController? QuestsTabController => uiTabsController.Tabs is [QuestsTabController quests, ..] ? quests : null;

    public void NavigateToQuests() => uiTabsController.InstantNavigateTo(0);

    public void NavigateToFriendsLeaderboard() => uiTabsController.InstantNavigateTo(FriendsTab);

    public void SetTabDragging(bool enabled) => uiTabsController.DraggablePanel?.DraggingEnabled = enabled;

    protected override void EngineStart()
    {
        base.EngineStart();
        LeaderboardsModel.Instance.RequestLeaderboards();
        Repeat(SecondsBetweenAttempts, static () =>
        {
            if (LeaderboardsModel.Instance.GlobalPlayerLeaderboards.Count == 0)
                LeaderboardsModel.Instance.RequestLeaderboards();
        });
        SafeSubscribe(MyComponent, RankRenderer.ClickedOnUser, OnUserClicked);
    }

    private void OnUserClicked(EventArgs args)
    {
        if (args.OriginalTarget is not RankRenderer { User: { } user })
            return;
        if (user.UserId == UserModel.Instance.UserId)
            UserDetailsPopup.ShowMe();
        else
            UserDetailsPopup.Fetch(MyComponent, user.UserId);
    }

    /// <summary>A heading between the rows.</summary>
    public sealed record HeaderData(string KeyTemplate, params string[] Parameters);
}
