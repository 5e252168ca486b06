using System.IO;
using static Gloamcraft.Game.Tests.TutorialPlay;

namespace Gloamcraft.Game.Tests;

public class RestartedLessonsTests
{
    [Fact]
    public void The_program_may_end_after_any_few_steps()
    {
        var folder = Directory.CreateTempSubdirectory("lessons-").FullName;
        try
        {
            // Visits of two to six deeds, so that the ends fall everywhere and the longest chain still comes about.
            for (var visit = 0; !Visit(folder, 2 + visit * 2 % 5); visit++)
                Assert.True(visit < 60, "The visits lead nowhere.");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Returns whether it has come to a match.</summary>
    private static bool Visit(string folder, int deeds) => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer with { DataFolder = folder });
        var pupil = new Pupil(play) { Before = deed => deeds -= deed == "card" ? 0 : 1 };
        play.Learn(pupil, () => deeds <= 0 || Play.LessonsDone >= Battles);
        if (Play.LessonsDone < Battles)
            return false;
        play.WasPaidOnce().Learn(pupil, () => deeds <= 0 || Play.LessonsDone == UntilAMatch);
        return Play.LessonsDone == UntilAMatch;
    });
}
