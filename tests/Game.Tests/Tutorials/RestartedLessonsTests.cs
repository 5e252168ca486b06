using System.IO;
using System.Linq;
using System.Threading.Tasks;
using static Gloamcraft.Game.Tests.TutorialPlay;
using static Gloamcraft.Playthrough.TutorialRun;

namespace Gloamcraft.Game.Tests;

public sealed class RestartedLessonsTests
{
    /// <summary>
    /// Two players divide the steps between them, which takes half the time. The program of one is closed at each of his steps,
    /// and that of the other is killed.
    /// </summary>
    [Fact]
    public Task Tutorials_continue_after_a_restart_at_every_step() => Task.WhenAll(Learn(isKilled: false), Learn(isKilled: true));

    private static async Task Learn(bool isKilled)
    {
        var folder = Directory.CreateTempSubdirectory("lessons-").FullName;
        List<string> steps = [];
        for (var isOver = false; !isOver;)
            (isOver, steps) = await FreshProgram.Start(() => VisitNextStep(folder, steps, isKilled));
        AreAllSteps(steps);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Plays to the player's next step at which the program was not yet stopped.</summary>
    private static (bool IsOver, List<string> Steps) VisitNextStep(string folder, List<string> steps, bool isKilled)
    {
        var play = Play.Start(Newcomer with { DataFolder = folder });
        // The sum of the letters chooses about half of the steps. Unlike a hash code, it is the same in each start.
        var isOver = play.FinishTutorials(
            new TutorialRun(play, steps), step => step.Sum(letter => letter) % 2 == (isKilled ? 1 : 0) ? Then.Stop : Then.GoOn);
        if (isKilled)
            play.Abandon();
        else
            play.Dispose();
        return (isOver, steps);
    }
}
