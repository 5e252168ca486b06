using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class PausedBattleTests
{
    [Fact]
    public void Battle_continues_at_normal_speed_after_the_machine_was_paused()
    {
        using var world = new TestWorld();
        var left = world.Join("Ada");
        var right = world.Join("Ben");
        var battle = new OnlineBattle(world.Server, new BattleInfo { id = "paused" }, left.Id, right.Id, now: 1000);
        battle.Left.IsReady = battle.Right.IsReady = true;
        battle.Step(1000);
        Assert.Equal(1200, battle.NextStep);
        battle.Step(31_000);
        Assert.Equal(31_200, battle.NextStep);
        Assert.False(battle.HasEnded);
    }

    /// <summary>Tests a changed system date, and half an hour of sleep, which some clocks include.</summary>
    [Theory]
    [InlineData(-60, 0)]
    [InlineData(60, 0)]
    [InlineData(30, 30)]
    public void Clock_jump_neither_stops_nor_ends_a_battle(int minutesOfDate, int minutesOfMachine)
    {
        var clock = new JumpingTime();
        using var world = new TestWorld(options => options with { BattleTime = clock });
        using TestBattler ann = new(world.Server, "ann", useDatagrams: false);
        using TestBattler ben = new(world.Server, "ben", useDatagrams: false);
        ann.Meet(ben);
        ann.Follow();
        clock.Date = TimeSpan.FromMinutes(minutesOfDate);
        clock.Machine = TimeSpan.FromMinutes(minutesOfMachine);
        for (var ticks = ann.Ticks.Count + 8; ann.Ticks.Count < ticks;)
            ann.Follow();
        Assert.False(world.Server.Battles.Running.Single().HasEnded);
    }

    private sealed class JumpingTime : TimeProvider
    {
        public TimeSpan Date { get; set; }
        public TimeSpan Machine { get; set; }

        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Date;

        public override long GetTimestamp() => System.GetElapsedTime(0).Ticks + Machine.Ticks;
    }
}
