using System.IO;
using static Gloamcraft.Game.Tests.TutorialPlay;
using static Gloamcraft.Playthrough.Schooling;

namespace Gloamcraft.Game.Tests;

public class RestartedLessonsTests
{
    [Fact]
    public void The_program_may_end_at_every_step()
    {
        var folder = Directory.CreateTempSubdirectory("lessons-").FullName;
        try
        {
            List<string> steps = [];
            for (var isOver = false; !isOver;)
                (isOver, steps) = Visit(folder, steps);
            AreAllSteps(steps);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Up to the first step at which no visit has ended. Every other one is not closed, but killed.</summary>
    private static (bool IsOver, List<string> Steps) Visit(string folder, List<string> steps) => FreshProgram.Run(() =>
    {
        var play = Play.Start(Newcomer with { DataFolder = folder });
        var isOver = play.Graduates(new Schooling(play, steps), _ => Then.Stop);
        if (steps.Count % 2 == 0)
            play.Abandon();
        else
            play.Dispose();
        return (isOver, steps);
    });
}
