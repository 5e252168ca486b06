using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class TutorialTests : IDisposable
{
    private readonly TestWorld world = new(options => options with { SkipsTutorials = false });

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(0, true, 2)]
    [InlineData(1, false, 1)]
    [InlineData(2, true, 1)]
    [InlineData(-1, true, 1)]
    public void Only_a_victory_in_the_next_tutorial_battle_counts(int told, bool won, int wins)
    {
        var ann = world.Join("Ann");
        Finish(ann, 0);
        Finish(ann, told, won);
        Finish(ann, told == 0 ? 1 : 5);

        var state = ann.State;
        Assert.Equal((wins, 5 * wins, wins),
            (state.tutorialsProgress!.numCompletedBattles, state.userInfo!.rating, state.chests.Count));
        Assert.Equal(wins, state.userInfo.userStats!.battlesWon);
        Assert.Equal(100 + 20 * wins, ann.Wallet.softCurrency);
    }

    [Fact]
    public void Tutorial_chests_without_a_free_slot_lose_no_rewards()
    {
        var ann = world.Join("Ann");
        for (var battle = 0; battle < 6; battle++)
            Finish(ann, battle);
        world.Restart();

        ann = world.Join("Ann");
        foreach (var chest in ann.Login.chests)
        {
            ann.Ask<OpenChestResponse>(MessageCodeZL.OPEN_CHEST,
                new OpenChestRequest { chestType = chest.type, slot = chest.slot });
        }
        HasAll(ann);
    }

    [Fact]
    public void Skipping_the_tutorials_pays_the_remaining_rewards_once()
    {
        var ann = world.Join("Ann");
        Finish(ann, 0);
        ann.Ask<OpenChestResponse>(
            MessageCodeZL.OPEN_CHEST, new OpenChestRequest { chestType = ChestType.WoodenChest, slot = 0 });

        Assert.NotEmpty(Skip(ann).rewards);
        Assert.Empty(Skip(ann).rewards);
        Assert.Empty(ann.State.tutorialsProgress!.nonCompletedSteps);
        HasAll(ann);
    }

    private static void Finish(TestPlayer player, int battle, bool won = true) => player.Client.Ask<FinishTutorialBattleResponse>(
        MessageCodeZL.FINISH_TUTORIAL_BATTLE, new FinishTutorialBattleRequest { tutorialBattleFinished = battle, won = won });

    private static SkipTutorialResponse Skip(TestPlayer player) =>
        player.Client.Ask<SkipTutorialResponse>(MessageCodeZL.SKIP_TUTORIAL, new SkipTutorialsRequest()) ?? new();

    private static void HasAll(TestPlayer player)
    {
        Assert.Equal((-1, 520), (player.State.tutorialsProgress!.numCompletedBattles, player.Wallet.softCurrency));
        Assert.Equal([3, 3, 3, 3, 3, 3, 3, 1, 1, 1], player.State.cards.Select(card => card.count));
    }
}
