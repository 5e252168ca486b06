namespace Gloamcraft.Playthrough;

/// <summary>The first twenty minutes.</summary>
public sealed partial class Play
{
    /// <summary>The most seconds from one won battle to the next.</summary>
    private const double LongestLesson = 900;

    /// <summary>The battles that are won; one more once a real match has begun.</summary>
    public static int LessonsDone => !LoginModel.Instance.IsLoggedIn ? 0
        : !TutorialsModel.Instance.AreAllTutorialBattlesFinished ? TutorialsModel.Instance.CurrentTutorialBattleId
        : TutorialsModel.Instance.NumOfTutorialBattles
            + (Master is { BattleHasStarted: true, GameType: BattleType.Multiplayer } ? 1 : 0);

    [Step("learn BATTLES", "follows the hand and plays cards until that many tutorial battles are won (7: until a match)")]
    public Play Learn(int battles) => Learn(new Pupil(this), () => LessonsDone >= battles);

    [Step("lesson NUMBER", "learns until that tutorial battle has begun")]
    public Play Lesson(int number) =>
        Learn(new Pupil(this), () => LessonsDone == number - 1 && Master is { BattleHasStarted: true, BattleHasEnded: false });

    [Step("school FOLDER", "goes from the title through every tutorial to a paid quest and a guild, with pictures of each step")]
    public Play School(string folder)
    {
        var schooling = new Schooling(this, []) { IsWholeHour = true };
        schooling.Attend(step =>
        {
            var name = $"{schooling.Met.Count:00} {step.Replace('/', ' ')}.png";
            Shot($"{folder}/{name}");
            Screen.SetHeight(options.Height * 2 / 3);
            Step(0.3).Shot($"{folder}/Resized/{name}");
            Screen.SetHeight(options.Height);
            Step(0.3);
            return Schooling.Then.LookAgain;
        });
        return this;
    }

    public Play Learn(Pupil pupil, Func<bool> isEnough) => Learn(pupil.Act, isEnough);

    public Play Learn(Action act, Func<bool> isEnough)
    {
        for (var (done, end) = (-1, SecondsAwake); !isEnough(); act())
        {
            if (LessonsDone > done)
                (done, end) = (LessonsDone, SecondsAwake + LongestLesson);
            if (SecondsAwake > end)
                throw new PlayException($"The pupil is stuck after {LessonsDone} battles. On the screen:\n{Sight.Describe()}");
        }

        return this;
    }

    [Step("cut-line", "the server ends the player's session, as after too long a break of the line")]
    public Play CutLine()
    {
        EndSession();
        return Until(() => !SessionZl.GameworldServer.IsConnected, "the session to end");
    }

    /// <summary>Without waiting for it.</summary>
    private void EndSession() => Server.World.PresenceOf(LoginModel.Instance.UserId)?.Session.Close();

    /// <summary>In place of <see cref="Dispose"/>, at the end of a process: the program gets no time to save anything.</summary>
    /// <param name="away">So much later it is when it is started again.</param>
    public void Abandon(TimeSpan away = default) => time.Remember(away);
}
