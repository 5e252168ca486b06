using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using static Gloamcraft.Game.Tests.BattlePlay;

namespace Gloamcraft.Game.Tests;

public sealed class MusicTests
{
    [Theory]
    [InlineData("Forest", 0)]
    [InlineData("Terrace", 450)]
    [InlineData("MountainHall", 850)]
    [InlineData("Desert", 1350)]
    public void Each_battleground_has_its_own_music_in_matches_and_practice(string ground, int trophies) => FreshProgram.Run(() =>
    {
        using var play = Play.Start(new PlayOptions { Pictures = false }).Climbed(trophies, 0);

        play.Tap("MainScreen/Battle").BattleStarted().Step(2);
        Assert.Equal([$"Audio/Music/{ground}"], AudioEngine.Music);
        Master.Surrender();
        play.LeaveThrough("Defeat").Battle(ground).Step(2);
        Assert.Equal([$"Audio/Music/{ground}"], AudioEngine.Music);
    });

    [Fact]
    public void Only_one_piece_of_music_plays_on_every_screen() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(new PlayOptions { Pictures = false, Veteran = true });

        play.Wait("MainMenu").ExpectMusic().Step(8).Tap("Shop").Step(5).Home();
        OvertimeBeginsAt(70);
        // Without this, the idle player would be defeated too early.
        play.DisarmBots().Tap("MainScreen/Battle").BattleStarted().Step(80);
        Master.Surrender();
        play.Wait("Defeat").Step(20).Tap("700,60").IsBackInMenu().Step(5).Practice().BattleStarted().Step(5).Win()
            .LeaveThrough("Victory!").Step(5);
        NavigationZL.Instance.Logout(false, false);
        play.Wait("MainMenu").Step(5);

        Assert.Equal(
            ["Logo", "MenuMusic", "SearchMusic", "Music", "Driving", "Climax", "Defeat", "ResultMusic",
                "MenuMusic", "SearchMusic", "Music", "Victory", "ResultMusic", "MenuMusic"],
            play.Hear().Where(sound => sound.IsMusic).Select(sound => sound.Cue.Replace("Desert", "").Replace("Terrace", "")));
    });

    [Fact]
    public void Battle_music_also_plays_from_sound_banks_loaded_on_demand_and_after_a_logout() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions
        {
            Pictures = false,
            AtServer = server => server with
            {
                GeneralSettings = server.GeneralSettings.Replace(
                    "\"EnableDebugMenu\"", "\"EnableAlwaysLoadedAudio\": false, \"EnableDebugMenu\""),
            },
        });
        play.Battle("Desert").Step(3);
        Assert.Equal(["Audio/Music/Desert"], AudioEngine.Music);
        NavigationZL.Instance.Logout(false, false);
        play.Wait("MainMenu").Step(5);
        Assert.Equal(["Audio/Music/Menu"], AudioEngine.Music);
    });

    /// <summary>Renders only the loudest minute, because that takes long.</summary>
    [Fact]
    public void Sounds_of_a_crowded_battle_neither_click_nor_overload() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false, Sounds = true });
        OvertimeBeginsAt(100);
        play.Battle().Fight(60);
        using var recording = new Recording();
        play.Fight(60);

        var report = recording.Report;
        Assert.Contains(play.Hear(), sound => sound.Event == "FLOW_INGAME_OVERTIME");
        Assert.Empty(report.Clicks);
        Assert.InRange(report.Peak, -20, -0.5);
        Assert.InRange(report.Loudness, -23, -16);
    });

    /// <summary>Starts the overtime earlier than usual, because the battle may end before it.</summary>
    private static void OvertimeBeginsAt(int seconds) =>
        Models.Game.Settings.GeneralBattleSettings!.OvertimeStartTressholdSeconds = seconds;
}
