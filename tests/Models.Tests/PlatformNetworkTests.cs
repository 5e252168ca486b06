using Gloamcraft.Playthrough;

namespace Gloamcraft.Models.Tests;

public sealed class PlatformNetworkTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly (IPlayerNetwork, IPlayerNetwork) usual = (Services.GamesService, Services.GameCentre);

    public void Dispose()
    {
        (Services.GamesService, Services.GameCentre) = usual;
        _ = new SocialNetworkSettings();
        stage.Dispose();
    }

    [Fact]
    public void Achievements_wait_for_the_login_and_are_sent_once()
    {
        var service = new ScriptedNetwork("Ada");
        Services.GamesService = service;
        new SocialNetworkSettings().AchievementIds["won"] = "A1";
        var manager = new GoogleManager();

        manager.ReportAchievementProgress(false, ["won", "unknown"]);
        Assert.Empty(service.Calls);
        service.IsLoggedIn = true;
        manager.ReportAchievementProgress(false, null);
        manager.ReportAchievementProgress(false, []);
        Assert.Equal(["achieved A1"], service.Calls);
    }

    [Theory]
    [InlineData(false, "failed done")]
    [InlineData(true, "done")]
    public void Slow_login_times_out_unless_the_player_requested_it_and_still_succeeds_later(bool isLinking, string outcome)
    {
        var centre = new SlowNetwork();
        Services.GameCentre = centre;
        List<string> heard = [];

        new GameCenterManager { LinkingFromGame = isLinking }.Login(() => heard.Add("done"), () => heard.Add("failed"), false);
        stage.Step(1, 15);
        centre.Answer!(true);
        stage.Step(1, 15);
        Assert.Equal(outcome, string.Join(' ', heard));
    }

    private sealed class SlowNetwork : IPlayerNetwork
    {
        public Action<bool>? Answer { get; private set; }
        public bool IsReady => true;
        public bool IsLoggedIn => false;

        public void LogIn(Action<bool> answer) => Answer = answer;

        public void LogOut() => Answer = null;
    }
}
