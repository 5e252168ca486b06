namespace Gloamcraft.Server.Tests;

/// <summary>
/// Tests whether the prices, rewards and levels of all records together let a new player advance at a good pace in the first
/// week.
/// </summary>
public sealed class FirstWeekTests
{
    [Fact]
    public void Regular_player_progresses_at_the_intended_pace()
    {
        using var world = Regular.NewWorld(seed: 1);
        var regular = new Regular(world);

        regular.Learn();
        HasAbout(level: 3, trophies: 30, cards: 10);
        regular.PlayFirstHour();
        HasAbout(level: 3, trophies: 80, cards: 13);
        PlayDays(1);
        HasAbout(level: 4, trophies: 140, cards: 14);
        Assert.NotNull(regular.Player.Read(Guild.Of));
        PlayDays(2);
        HasAbout(level: 5, trophies: 250, cards: 19);
        Assert.NotEqual(0, regular.Player.State.userInfo!.userStats!.donatedCards);
        PlayDays(4);
        HasAbout(level: 7, trophies: 490, cards: 22);
        Assert.Equal(2, regular.Player.State.userInfo!.arenaLevel);

        void PlayDays(int count)
        {
            for (var day = 0; day < count; day++)
                regular.PlayDay();
        }

        void HasAbout(int level, int trophies, int cards)
        {
            var state = regular.Player.State;
            Assert.InRange(state.userInfo!.level, level - 1, level + 1);
            Assert.InRange(state.userInfo.rating, trophies - 10, trophies + 10);
            Assert.InRange(state.cards.Count, cards - 3, cards + 3);
        }
    }
}
