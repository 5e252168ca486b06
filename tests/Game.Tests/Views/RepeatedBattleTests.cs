/*
 * Plays the same battle twenty times in one program and compares what is left in the menu after
 * the second battle with what is left after the last. `Fight` runs a whole battle, returns to the
 * menu and takes the census there.
 */
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Playthrough;

namespace Gloamcraft.Game.Tests;

public class RepeatedBattleTests
{
    private const int Battles = 20;

    /// <summary>Far less than one battle holds, and more than lists and caches of the runtime waver.</summary>
    private const long Slack = 1_500_000;

    private static readonly UnitType[] Units = [UnitType.ArcherLeader, UnitType.FireWitch, UnitType.Magic, UnitType.Catapult, UnitType.Vampir];

    [Fact]
    public void Twenty_battles_leave_objects_textures_and_memory_where_the_second_left_them() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Width = 640, Height = 360 });
        Fight(play);
        // The first battle isn't measured, because it fills whatever is loaded once. The loop
        // below starts at 2 to count both battles already fought.
        var second = Fight(play);
        var last = second;
        for (int battle = 2; battle < Battles; battle++)
        {
            last = Fight(play);
            Console.Error.WriteLine($"{last}"); //TEMP
        }
        Assert.Equal((second.Objects, second.DeviceResources), (last.Objects, last.DeviceResources));
        // Memory may shrink by any amount; only growth is limited.
        Assert.InRange(last.Bytes - second.Bytes, long.MinValue, Slack);
    });

    private static Census Fight(Play play)
    {
        play.Battle("Forest", "Meteor,Freeze,SpawnUnit_Skeleton", "idle");
        // Summons each unit once per side. The last argument cycles through -1, 0 and 1: the
        // fourth unit (i = 6 and 7) gets 3 % 3 - 1 = -1 again.
        for (int i = 0; i < 2 * Units.Length; i++)
            play.Summon(Units[i / 2], i % 2 == 0 ? -1 : 1, i / 2 % 3 - 1);
        Draw(play.Step(3));
        // The comparison with null serves to put a tap into the condition: until the menu is
        // there, each check taps once more and yields false.
        play.Win().Until(() => Play.Scene == "MainMenu" || play.Tap(new Vector2(320, 340)).Step(0.5) == null, "the menu").Step(4);
        Draw(play);
        return Census.Take(play.Host);
    }

    /// <summary>Only what is drawn gets to the device.</summary>
    private static void Draw(Play play)
    {
        play.Host.Draws = true;
        play.Frame();
        play.Host.Draws = false;
    }
}
