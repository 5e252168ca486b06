using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Game.Tests.TutorialPlay;
using static Gloamcraft.Playthrough.TutorialRun;

namespace Gloamcraft.Game.Tests;

public class TutorialConnectionLossTests
{
    [Fact]
    public void Tutorials_continue_after_a_connection_loss_at_every_step() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer);
        var tutorials = new TutorialRun(play, []);
        play.FinishTutorials(tutorials, step =>
        {
            if (!SessionZl.GameworldServer.IsConnected)
                return Then.GoOn;
            // After a lost connection, the player sees only the message about it, and its button works at the first click.
            play.CutLine().Step(3);
            Assert.True(play.CanPress("SessionEndedPopup/Confirm"), $"Covered after '{step}'.");
            Assert.False(play.Step(5).Sees("TutorialHand/Touch"), $"A hand after '{step}'.");
            Assert.False(HintController.Instance.TopHint.OrNull() is { GlobalVisible: true }, $"A hint after '{step}'.");
            play.Tap("SessionEndedPopup/Confirm");
            return Then.LookAgain;
        });
        AreAllSteps(tutorials.Met);
    });

    /// <summary>
    /// In the second case, the server has already paid a reward, but the client does not know it, and the tutorial step is still
    /// unfinished.
    /// </summary>
    [Theory]
    [InlineData(FaultKind.Cut, FaultKind.CutAfter)]
    [InlineData(FaultKind.Lose, FaultKind.LoseAnswer)]
    public void Tutorials_continue_if_a_request_or_answer_is_lost(FaultKind before, FaultKind after) => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer);
        var stages = new HashSet<(int, int)>();
        var sent = new List<ServerStep>();
        var tutorials = new TutorialRun(play, []) { Meanwhile = PlanAnew };
        play.FinishTutorials(tutorials, _ => Then.GoOn);

        sent.AddRange(play.FaultInjector.Steps);
        // If the connection stays open, an upgrade is lost but the report of its tutorial step arrives, so the upgrade is not
        // requested again.
        var least = before == FaultKind.Cut ? 2 : 1;
        Assert.All(Requests, request => Assert.True(sent.Count(step => step == new ServerStep("world", request)) >= least));

        void PlanAnew()
        {
            play.WinIfFighting();
            if (!LoginModel.Instance.IsLoggedIn || !stages.Add((play.WinsOnServer(), play.Unfinished().Count)))
                return;
            sent.AddRange(play.FaultInjector.Steps);
            play.FaultInjector.Clear();
            // The client does not wait for the answer to a finished step, so it notices the loss only if the connection breaks.
            var failing = Requests.Where(request => before == FaultKind.Cut || request != MessageCodeZL.FINISH_TUTORIAL_STEP);
            foreach (var request in failing)
            {
                play.FaultInjector.Plan("world", request, before);
                play.FaultInjector.Plan("world", request, after);
            }
        }
    });

    [Fact]
    public void Won_battle_that_the_server_did_not_store_is_played_again() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer);
        play.FaultInjector.Plan("world", MessageCodeZL.FINISH_TUTORIAL_BATTLE, FaultKind.Refuse);

        play.Learn(2).Settle();

        Assert.Equal(2, play.WinsOnServer());
    });
}
