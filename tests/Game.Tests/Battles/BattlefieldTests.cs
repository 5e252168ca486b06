using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

public sealed class BattlefieldTests
{
    [Fact]
    public void Battlefield_events_report_only_presses_that_begin_on_the_field() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Wait("Battle").Battle("Desert", "SpawnUnit_Brute", "idle").Step(7);
        var heard = new List<string>();
        BattleCameraController.Instance!.Subscribe(BattleCameraEvents.MapClicked, () => heard.Add("click"));
        BattleCameraController.Instance.Subscribe(BattleCameraEvents.MapPressed, args => heard.Add(args switch
        {
            BattleCameraEvents.PressArgs { IsDown: true } => "down",
            BattleCameraEvents.PressArgs { ReleasedOnBattlefield: true } => "up",
            _ => "up elsewhere",
        }));

        play.Tap("600,300").Drag("600,300", "Card1").Drag("Card1", "600,300");

        Assert.Equal(["down", "up", "click", "down", "up elsewhere"], heard);
    });

    [Fact]
    public void Music_of_the_battleground_continues_after_the_start_of_the_battle() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Wait("Battle").Battle("Terrace", "SpawnUnit_Brute", "idle");

        var started = AudioSystem.PostEvent("FLOW_BATTLE_START");
        play.Step(30);

        Assert.True(AudioEngine.IsPlaying(started));
    });
}
