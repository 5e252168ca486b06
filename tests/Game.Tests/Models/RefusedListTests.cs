using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

public sealed class RefusedListTests
{
    [Fact]
    public void List_that_the_server_refuses_once_does_not_claim_to_be_empty() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Wait("Battle");
        int[] lists = [MessageCodeZL.GET_PLAYER_LEADERBOARDS, Handlers.GetRecommendedGuilds.Code, Handlers.SearchGuilds.Code];
        foreach (var code in lists)
            play.FaultInjector.Plan("world", code, FaultKind.Refuse);

        play.Tap("Quests").Tap("Head/Tabs/ItemRenderer002").Step(2);
        Assert.False(play.Sees("Top 0"));
        play.Wait("Top *");

        play.OpenGuilds().Step(1);
        Assert.False(play.Sees("No open guilds*"));
        play.Wait("Lantern Keepers");

        play.OpenSearch().Tap("Bar/Field").Type("Lantern").Wait("That did not work*").Type(" ").Wait("Lantern Keepers");
    });
}
