using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

public sealed class BattlefieldTests
{
    [Fact]
    public void Only_presses_that_begin_on_the_field_are_told_and_their_release_says_where_it_was() => FreshProgram.Run(() =>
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
    public void The_battlegrounds_music_plays_on_from_the_start_of_a_battle() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Wait("Battle").Battle("Terrace", "SpawnUnit_Brute", "idle");

        var started = AudioSystem.PostEvent("FLOW_BATTLE_START");
        play.Step(30);

        Assert.True(AudioEngine.IsPlaying(started));
    });
}
