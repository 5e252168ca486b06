using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests a battle with the quality for graphics cards: all lights, shadows and reflections.</summary>
public sealed class FullQualityTests
{
    [DisplayFact]
    public void Bloom_brightens_the_battle_and_frames_without_ticks_allocate_nothing() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Width = 480, Height = 270 }).Wait("Battle");
        new QualitySetup { MSAA = 4 }.Apply();
        play.Battle("Forest", "SpawnUnit_Brute", "idle").Step(7);
        play.Host.Draws = true;
        play.Step(1);
        var glowing = Brightness();
        QualityController.SetBloom(false);
        play.Step(0.1);
        Assert.InRange(glowing, Brightness() * 1.01, double.MaxValue);

        QualityController.SetBloom(true);
        play.Step(2);
        var quiet = Enumerable.Range(0, 20).Select(_ => Frame()).Where(frame => frame.IsQuiet).ToList();
        Assert.NotEmpty(quiet);
        Assert.All(quiet, frame => Assert.Equal(0, frame.Bytes));

        (bool IsQuiet, long Bytes) Frame()
        {
            var ticks = BattleMaster.Instance.Timeline!;
            var received = ticks.TickProvider.LastReceivedTick;
            var hadTicks = BattleMaster.Instance.HasTicks;
            var before = GC.GetAllocatedBytesForCurrentThread();
            play.Host.Step();
            var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
            return (!hadTicks && !BattleMaster.Instance.HasTicks && ticks.TickProvider.LastReceivedTick == received, bytes);
        }

        static double Brightness() => Screen.Target.ReadPixels().Average(pixel => pixel.r + pixel.g + pixel.b);
    });
}
