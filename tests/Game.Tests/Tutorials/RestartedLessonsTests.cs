using System.IO;
using System.Linq;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Game.Tests.TutorialPlay;
using static Gloamcraft.Playthrough.Schooling;

namespace Gloamcraft.Game.Tests;

public sealed class RestartedLessonsTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("lessons-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void The_program_may_end_at_every_step()
    {
        List<string> steps = [];
        for (var isOver = false; !isOver;)
            (isOver, steps) = VisitNextStep(steps);
        AreAllSteps(steps);
    }

    [Fact]
    public void The_program_may_be_killed_between_a_request_and_its_answer()
    {
        var visits = 0;
        while (!VisitUntilPaid())
            Assert.True(++visits < 40, "The visits lead nowhere.");
        Assert.True(visits > Battles);
    }

    /// <summary>
    /// Not those whose step would never be reached otherwise: its own report, a second upgrade, and the last chests to reveal.
    /// </summary>
    private static bool MayKill(int request) => request switch
    {
        MessageCodeZL.FINISH_TUTORIAL_STEP => false,
        MessageCodeZL.UPGRADE_CARD => CardModel.Instance.UnlockedCards.All(card => card is { Level: 0, SubLevel: 0 }),
        MessageCodeZL.OPEN_CHEST => Play.LessonsDone < Battles,
        _ => true,
    };

    /// <summary>Up to the first step at which no visit has ended. Every other one is not closed, but killed.</summary>
    private (bool IsOver, List<string> Steps) VisitNextStep(List<string> steps) => FreshProgram.Run(() =>
    {
        var play = Play.Start(Newcomer with { DataFolder = folder });
        var isOver = play.Graduates(new Schooling(play, steps), _ => Then.Stop);
        if (steps.Count % 2 == 0)
            play.Abandon();
        else
            play.Dispose();
        return (isOver, steps);
    });

    /// <summary>Until the server has done one more thing for the player, of which the client never hears.</summary>
    private bool VisitUntilPaid() => FreshProgram.Run(() =>
    {
        // A session that outlives its line would ask once more and hear the answer.
        var play = Play.Start(BattlePlay.PlainSessions with { Tutorials = true, DataFolder = folder })
            .Until(() => LoginModel.Instance.IsLoggedIn, "the login");
        foreach (var request in Requests.Where(MayKill))
            play.FaultInjector.Plan("world", request, FaultKind.CutAfter);
        var schooling = new Schooling(play, []) { Meanwhile = play.WinIfFighting };
        var isOver = play.Graduates(schooling, _ => SessionZl.GameworldServer.IsConnected ? Then.GoOn : Then.Stop);
        play.Abandon();
        return isOver;
    });
}
