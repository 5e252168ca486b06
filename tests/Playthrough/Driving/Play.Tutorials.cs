namespace Gloamcraft.Playthrough;

/// <summary>The first twenty minutes.</summary>
public sealed partial class Play
{
    /// <summary>The most that all tutorials may take, in seconds.</summary>
    private const double LongestSchooling = 1800;

    [Step("learn BATTLES [FOLDER]",
        "follows the hand and plays cards until that many tutorial battles are won (7: until a match); pictures")]
    public Play Learn(int battles, string folder = "")
    {
        var (pupil, pictures, last) = (new Pupil(this), 0, "");
        var began = Clock.UtcNow;
        pupil.Before = deed =>
        {
            if (folder != "" && (deed, last) is not ("card", "card"))
                Shot($"{folder}/{pictures++:000} {deed.Replace('/', ' ')} {(Clock.UtcNow - began).TotalSeconds:0}s.png");
            last = deed;
        };
        return Learn(pupil, () => LessonsDone >= battles);
    }

    /// <summary>The battles that are won; one more once a real match has begun.</summary>
    public static int LessonsDone => !LoginModel.Instance.IsLoggedIn ? 0
        : !TutorialsModel.Instance.AreAllTutorialBattlesFinished ? TutorialsModel.Instance.CurrentTutorialBattleId
        : TutorialsModel.Instance.NumOfTutorialBattles
            + (Master is { BattleHasStarted: true, GameType: Protocol.BattleType.Multiplayer } ? 1 : 0);

    public Play Learn(Pupil pupil, Func<bool> isEnough)
    {
        for (var end = Clock.UtcNow.AddSeconds(LongestSchooling); !isEnough(); pupil.Act())
        {
            if (Clock.UtcNow > end)
                throw new PlayException($"The pupil is stuck after {LessonsDone} battles. On the screen:\n{Sight.Describe()}");
        }

        return this;
    }
}
