using System.Linq;
using System.Runtime.CompilerServices;
using Gloamcraft.Battle;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

public class RepeatedBattleTests
{
    private const int Battles = 20;

    /// <summary>The caches change the size of the heap by one or two megabytes.</summary>
    private const long Slack = 4_000_000;

    private static readonly UnitType[] Units =
        [UnitType.ArcherLeader, UnitType.FireWitch, UnitType.Magic, UnitType.Catapult, UnitType.Vampir];

    [Fact]
    public void Repeated_battles_leak_no_objects_textures_or_memory() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions());
        var remains = new List<WeakReference>();
        var counts = Enumerable.Range(0, Battles).Select(_ => Fight(play, remains)).ToList();
        var second = counts[1];
        var last = counts[^1];

        Assert.Equal(second.Objects, last.Objects);
        // The caches may grow by a few objects. A leak would add at least one for each battle.
        Assert.InRange(last.Textures - second.Textures, int.MinValue, 3);
        Assert.InRange(last.Meshes - second.Meshes, int.MinValue, 6);
        Assert.InRange(last.Bytes - second.Bytes, long.MinValue, Slack);
        // The audio engine removes destroyed objects every 600 frames.
        for (var frame = 0; frame < 600; frame++)
            play.Frame();
        GC.Collect();
        // The menu keeps the result of the last battle with its simulator, but nothing that was on the screen.
        var alive = remains.Select(remain => remain.Target).OfType<object>().ToList();
        Assert.True(alive.Count <= 1 && alive.TrueForAll(remain => remain is BattleSimulator), string.Join(", ", alive));
    });

    private static ResourceCounts Fight(Play play, List<WeakReference> remains)
    {
        play.Battle("Forest", "Meteor,Freeze,SpawnUnit_Skeleton", "idle");
        for (var i = 0; i < 2 * Units.Length; i++)
            play.Summon(Units[i / 2], i % 2 == 0 ? -1 : 1, i / 2 % 3 - 1);
        Draw(play.Step(3));
        Note(remains);
        Draw(play.Win().LeaveThrough("Victory!").Step(4));
        // The number of idle draw calls depends on the timing.
        UIDrawCall.DestroyIdle();
        return ResourceCounts.Measure(play.Host);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void Note(List<WeakReference> remains) => remains.AddRange(
        new(BattlePlay.Master.Simulator), new(SceneObject.FindComponent<MinionView>()),
        new(SceneObject.FindComponent<WizardView>()),
        new(SceneObject.FindComponent<HealthBarHudRenderer>()), new(Camera.Main));

    /// <summary>Draws the screen. Only objects that are drawn are copied to the graphics device.</summary>
    private static void Draw(Play play)
    {
        play.Host.Draws = true;
        play.Frame();
        play.Host.Draws = false;
    }
}
