namespace Gloamcraft.Server.Tests;

public sealed class NewerRecordsTests
{
    /// <summary>Simulates a player who was stored when levels needed less experience and arenas a lower rating.</summary>
    [Fact]
    public void Gains_never_demote_a_player_after_the_thresholds_were_raised()
    {
        using var world = new TestWorld();
        var arenas = TestWorld.Mechanics.ArenaSettings!;
        world.Join("ann").Change(player =>
        {
            player.Info.level = 7;
            player.Info.experience = 500;
            player.Info.arenaLevel = 5;
            player.Info.rating = arenas.GetrArenaInfo(5)!.DescentTrophies - 100;
        });

        var back = world.Join("ann");
        var shown = back.Login.userInfo!;
        Assert.Equal((7, 4), (shown.level, shown.arenaLevel));
        Assert.Equal(7, TestWorld.Mechanics.LevelSettings!.ConvertExperienceToLevel(shown.experience));

        back.Change(player =>
        {
            player.AddExperience(1);
            BattleStakes.AddRating(player, 15);
        });
        Assert.Equal((7, 4), (back.State.userInfo!.level, back.State.userInfo.arenaLevel));
    }

    [Fact]
    public void Players_stay_in_the_last_arena_which_once_opened_at_4000_trophies()
    {
        using var world = new TestWorld();
        world.Join("ann").Change(player =>
        {
            player.Info.arenaLevel = 6;
            player.Info.rating = 4000;
        });

        var back = world.Join("ann");
        Assert.Equal(6, back.Login.userInfo!.arenaLevel);
        back.Change(player => BattleStakes.AddRating(player, 15));
        Assert.Equal(6, back.State.userInfo!.arenaLevel);
    }
}
