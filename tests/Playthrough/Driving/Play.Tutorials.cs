namespace Gloamcraft.Playthrough;

/// <summary>Plays the tutorials.</summary>
public sealed partial class Play
{
    /// <summary>The maximum number of seconds from one won battle to the next.</summary>
    private const double LongestLesson = 900;

    /// <summary>The number of tutorial battles that are won, plus one as soon as a real match has begun.</summary>
    public static int LessonsDone => !LoginModel.Instance.IsLoggedIn ? 0
        : !TutorialsModel.Instance.AreAllTutorialBattlesFinished ? TutorialsModel.Instance.CurrentTutorialBattleId
        : TutorialsModel.Instance.NumOfTutorialBattles
            + (Master is { BattleHasStarted: true, GameType: BattleType.Multiplayer } ? 1 : 0);

    [Step("learn BATTLES", "plays the tutorials until that many battles are won (7: until a match begins)")]
    public Play Learn(int battles) => Learn(new SimulatedBeginner(this), () => LessonsDone >= battles);

    [Step("lesson NUMBER", "plays the tutorials until that battle has begun")]
    public Play Lesson(int number) =>
        Learn(new SimulatedBeginner(this), () => LessonsDone == number - 1
            && Master is { BattleHasStarted: true, BattleHasEnded: false });

    [Step("school FOLDER", "plays all tutorials, claims a quest and joins a guild, with a picture of each step")]
    public Play School(string folder)
    {
        var tutorials = new TutorialRun(this, []) { IsWholeHour = true };
        tutorials.Run(step =>
        {
            var name = $"{tutorials.Met.Count:00} {step.Replace('/', ' ')}.png";
            Shot($"{folder}/{name}");
            ResizeWindow(options.Width * 3 / 4, options.Height * 2 / 3).Shot($"{folder}/Resized/{name}");
            ResizeWindow(options.Width, options.Height);
            return TutorialRun.Then.LookAgain;
        });
        return this;
    }

    public Play Learn(SimulatedBeginner beginner, Func<bool> isEnough) => Learn(beginner.Act, isEnough);

    public Play Learn(Action act, Func<bool> isEnough)
    {
        for (var (done, end) = (-1, SecondsAwake); !isEnough(); act())
        {
            if (LessonsDone > done)
            {
                done = LessonsDone;
                end = SecondsAwake + LongestLesson;
            }
            if (SecondsAwake > end)
            {
                throw new PlayException(
                    $"The beginner is stuck after {LessonsDone} battles. On the screen:\n{VisibleGui.Describe()}");
            }
        }

        return this;
    }

    [Step("cut-line", "the server ends the player's session, as after a long break of the connection")]
    public Play CutLine()
    {
        EndSession();
        return Until(() => !SessionZl.GameworldServer.IsConnected, "the session to end");
    }

    /// <summary>Closes the session without waiting for the client's reaction.</summary>
    private void EndSession() => Server.World.PresenceOf(LoginModel.Instance.UserId)?.Session.Close();

    /// <summary>
    /// Call this instead of <see cref="Dispose"/> before the process ends, to simulate that the program is killed. It cannot save
    /// anything.
    /// </summary>
    /// <param name="away">How much time passes before the next start.</param>
    public void Abandon(TimeSpan away = default) => time.Remember(away);
}
