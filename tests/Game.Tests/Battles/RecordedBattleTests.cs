using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using static Gloamcraft.Game.Tests.BattlePlay;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// Tests that a battle has the same course for the player, the server, the validator and a spectator of the recording.
/// </summary>
public sealed class RecordedBattleTests
{
    [Fact]
    public void Client_server_validator_and_replays_at_every_speed_agree() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var states = play.NoteStates();
        play.Tap("Battle").Fight();
        var seen = play.LastResult!;
        var fought = new Dictionary<long, int>(states);
        var recording = play.LeaveThrough(seen.UserIsWinner ? "Victory!" : "Defeat").RecordingOf(seen.BattleId);

        Assert.True(recording.allTicks.Sum(tick => tick.actions.Count) > 10, "Hardly a card was played.");
        Assert.Equal(seen.Winner, recording.battleHistoryInfo!.winner);
        using var validator = new TestValidator();
        var verdict = validator.Ask(recording);
        Assert.Equal(
            (SimpleStatus.Success, seen.Winner, seen.WasOvertime), (verdict.status, verdict.winner, verdict.wasOvertime));

        BattleModel.Instance.StartMatchReplay(recording);
        string[] speeds = ["1x", "2x", "4x"];
        foreach (var speed in speeds)
        {
            states.Clear();
            play.BattleStarted().Wait("1x");
            while (!play.Sees(speed))
                play.Tap("Speed");
            play.BattleEnded();

            Assert.Equal(seen.Winner, play.LastResult!.Winner);
            var common = states.Keys.Intersect(fought.Keys).ToList();
            Assert.True(common.Count > fought.Count / 4);
            Assert.Empty(common.Where(tick => states[tick] != fought[tick]).Take(3));
            play.Wait("End of the replay").Tap("30,400").Wait("Watch again");
            if (speed != speeds[^1])
                play.Tap("Watch again");
        }
        play.Back().IsBackInMenu();
    });

    [Fact]
    public void Replay_stops_while_paused_or_while_its_menu_is_open() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Battle").Fight(40);
        Master.Surrender();
        play.LeaveThrough("Defeat").Replay().Step(3);
        void Runs(int ticksASecond)
        {
            var before = Master.Simulator!.NumberOfTicksDone;
            play.Step(1);
            Assert.InRange(Master.Simulator.NumberOfTicksDone - before, ticksASecond - 2, ticksASecond + 2);
        }

        play.Tap("Speed");
        Runs(40);
        play.Tap("PlayPause").Tap("Speed");
        Runs(0);
        play.Tap("Pause").Tap("Continue");
        Runs(0);
        play.Tap("PlayPause");
        Runs(40);
        play.Tap("Pause");
        Runs(0);
        play.Tap("Continue");
        Runs(40);

        play.Tap("Pause").Tap("Leave").IsBackInMenu();
        Assert.Equal(1, Platform.Clock.Scale);
    });

    [Fact]
    public void Replay_shows_the_selected_card() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Battle").BattleStarted().Step(6).Tap("Row/Card2").Step(2);
        var touched = CardRendererSelectable.SelectedCard!.Card!.Index;
        Master.Surrender();

        play.LeaveThrough("Defeat").Replay().Until(() => CardRendererSelectable.SelectedCard != null, "a lifted card");

        Assert.Same(Master.UserPlayer!.Deck.GetCard(touched), CardRendererSelectable.SelectedCard!.Card);
        play.ClickOtherButton().Back().Wait("Paused");
        Assert.NotNull(CardRendererSelectable.SelectedCard);
    });

    [Fact]
    public void Menu_opens_soon_after_the_end_of_a_replay() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Battle").BattleStarted();
        Master.Surrender();

        play.LeaveThrough("Defeat").Replay().BattleEnded().Step(2.8);

        Assert.True(play.Sees("End of the replay"));
    });

    [Fact]
    public void Validator_refuses_invalid_requests_and_answers_the_next_one() => FreshProgram.Run(() =>
    {
        using var validator = new TestValidator();
        var surrender = TestValidator.Surrender(atTick: 5);

        Assert.Empty(validator.Post([0xFF, 0xFF, 0xFF]));
        Assert.Empty(validator.Post([]));
        validator.HangUpHalfWay();
        Assert.Equal(CreepOwner.RightPlayer, validator.Ask(surrender).winner);

        // Ticks after the first missing one are ignored.
        surrender.allTicks.RemoveAt(2);
        var undecided = validator.Ask(surrender);
        Assert.Equal((SimpleStatus.Success, CreepOwner.UndefinedCreepOwner), (undecided.status, undecided.winner));
    });
}
