using System.Globalization;
using System.Linq;
using System.Threading;

namespace Gloamcraft.Battle.Tests;

public class FightTests
{
    [Fact]
    public void Fight_of_two_groups_is_the_same_on_all_threads_and_in_all_cultures()
    {
        var first = Fight(out var survivors);
        Assert.InRange(survivors, 1, 11);
        Assert.Equal(first, Fight(out _));

        var others = new List<int>[4];
        var threads = others.Select((_, i) => new Thread(() =>
        {
            Thread.CurrentThread.CurrentCulture = new CultureInfo(i % 2 == 0 ? "tr-TR" : "ar-SA");
            others[i] = Fight(out var _);
        })).ToList();
        threads.ForEach(t => t.Start());
        threads.ForEach(t => t.Join());
        Assert.All(others, other => Assert.Equal(first, other));
    }

    [Fact]
    public void Attack_that_kills_is_finished_before_the_next_target_is_attacked()
    {
        var log = new UnitActionLog();
        var simulator = TestBattle.WithWizards(view: log);
        var fighter = simulator.Place(UnitType.Melee, CreepOwner.LeftPlayer, 0);
        simulator.Place(UnitType.Melee, CreepOwner.RightPlayer, 0.8f).CurrentHealth = 1;
        simulator.Place(UnitType.Melee, CreepOwner.RightPlayer, 0.9f);
        var told = log.Of(fighter, simulator, 40);
        Assert.Contains("AttackInterrupt", told);
        Assert.Equal(
        [
            "Attack by AttackCreepThought", "Attack by ContinueLastAttackThought",
            "Attack by AttackCreepThought", "Attack by ContinueLastAttackThought",
        ],
        told.Where(line => line.Contains(" by ")));
    }

    private static List<int> Fight(out int survivors)
    {
        var simulator = TestBattle.WithWizards();
        for (var i = 0; i < 6; i++)
        {
            var type = i % 2 == 0 ? UnitType.Melee : UnitType.Ranged;
            simulator.Place(type, CreepOwner.LeftPlayer, -8 + i, i % 3 - 1);
            simulator.Place(type, CreepOwner.RightPlayer, 7 - i, (i + 1) % 3 - 1);
        }
        var hashes = new List<int>();
        for (var i = 0; i < 30; i++)
        {
            simulator.Run(20);
            var writer = new HashCodeStreamWriterZl();
            writer.Write(simulator.Controller);
            hashes.Add(writer.CurrentHash);
        }
        survivors = simulator.Controller.AllCreeps.Count - 2;
        return hashes;
    }
}
