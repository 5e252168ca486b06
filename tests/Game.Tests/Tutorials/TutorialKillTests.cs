using System.IO;
using System.Linq;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Game.Tests.TutorialPlay;
using static Gloamcraft.Playthrough.TutorialRun;

namespace Gloamcraft.Game.Tests;

public sealed class TutorialKillTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("lessons-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Tutorials_continue_if_the_program_is_killed_between_a_request_and_its_answer()
    {
        var visits = 0;
        while (!VisitUntilPaid())
            Assert.True(++visits < 40, "The visits lead nowhere.");
        Assert.True(visits > Battles);
    }

    /// <summary>
    /// Excludes requests without which a later step would never be reached: the report of the step itself, a second upgrade, and
    /// the last chests.
    /// </summary>
    private static bool MayKill(int request) => request switch
    {
        MessageCodeZL.FINISH_TUTORIAL_STEP => false,
        MessageCodeZL.UPGRADE_CARD => CardModel.Instance.UnlockedCards.All(card => card is { Level: 0, SubLevel: 0 }),
        MessageCodeZL.OPEN_CHEST => Play.LessonsDone < Battles,
        _ => true,
    };

    /// <summary>Plays until the server has granted one more thing, and then ends without the answer.</summary>
    private bool VisitUntilPaid() => FreshProgram.Run(() =>
    {
        // A session that survives the broken connection would repeat the request and get the answer.
        var play = Play.Start(BattlePlay.PlainSessions with { Tutorials = true, DataFolder = folder })
            .Until(() => LoginModel.Instance.IsLoggedIn, "the login");
        foreach (var request in Requests.Where(MayKill))
            play.FaultInjector.Plan("world", request, FaultKind.CutAfter);
        var tutorials = new TutorialRun(play, []) { Meanwhile = play.WinIfFighting };
        var isOver = play.FinishTutorials(tutorials, _ => SessionZl.GameworldServer.IsConnected ? Then.GoOn : Then.Stop);
        play.Abandon();
        return isOver;
    });
}
