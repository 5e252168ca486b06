namespace Gloamcraft.Client;

/// <summary>The screen of quests and ranks.</summary>
[Shell]
public class LeaderboardsController : MenuScreenController
{
    public void NavigateToFriendsLeaderboard()
    {
    }
}
