using System.Linq;
using System.Runtime.CompilerServices;
using Gloamcraft.Battle;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

public class RepeatedBattleTests
{
    private const int Battles = 20;

    /// <summary>The heap wavers by a megabyte or two with what the caches hold.</summary>
    private const long Slack = 4_000_000;

    private static readonly UnitType[] Units =
        [UnitType.ArcherLeader, UnitType.FireWitch, UnitType.Magic, UnitType.Catapult, UnitType.Vampir];

    [Fact]
    public void Twenty_battles_leave_objects_textures_and_memory_where_the_second_left_them() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions());
        var remains = new List<WeakReference>();
        var counts = Enumerable.Range(0, Battles).Select(_ => Fight(play, remains)).ToList();
        var (second, last) = (counts[1], counts[^1]);

        Assert.Equal(second.Objects, last.Objects);
        // Caches hold a few things more or less; a leak would be one or more for each battle.
        Assert.InRange(last.Textures - second.Textures, int.MinValue, 3);
        Assert.InRange(last.Meshes - second.Meshes, int.MinValue, 6);
        Assert.InRange(last.Bytes - second.Bytes, long.MinValue, Slack);
        // The result of the last battle is kept for the menu.
        Assert.Empty(remains.SkipLast(remains.Count / Battles).Select(remain => remain.Target).OfType<object>());
    });

    private static Census Fight(Play play, List<WeakReference> remains)
    {
        play.Battle("Forest", "Meteor,Freeze,SpawnUnit_Skeleton", "idle");
        for (var i = 0; i < 2 * Units.Length; i++)
            play.Summon(Units[i / 2], i % 2 == 0 ? -1 : 1, i / 2 % 3 - 1);
        Draw(play.Step(3));
        Note(remains);
        Draw(play.Win().LeaveThrough("Victory!").Step(4));
        // How many of them idle depends on the moment.
        UIDrawCall.DestroyIdle();
        return Census.Take(play.Host);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void Note(List<WeakReference> remains) => remains.AddRange(
        new(BattlePlay.Master.Simulator), new(SceneObject.FindComponent<MinionView>()),
        new(SceneObject.FindComponent<WizardView>()),
        new(SceneObject.FindComponent<HealthBarHudRenderer>()), new(Camera.Main));

    /// <summary>Only what is drawn gets to the device.</summary>
    private static void Draw(Play play)
    {
        play.Host.Draws = true;
        play.Frame();
        play.Host.Draws = false;
    }
}
