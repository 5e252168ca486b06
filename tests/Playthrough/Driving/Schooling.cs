using System.Linq;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Takes a pupil through all the tutorials, also those that wait on a screen to which no hand leads, and gives every step on
/// the way a name.
/// </summary>
/// <param name="met">The steps that earlier starts of the program have come to.</param>
public sealed class Schooling(Play play, List<string> met)
{
    /// <summary>Counted from 0: the first battle that shows an idle player a spell.</summary>
    private const int BattleWithSpellHint = 3;

    /// <summary>May stay unfinished: a secret, and the way to an upgrade that has been made meanwhile.</summary>
    public static readonly TutorialType[] NeverTaught = [TutorialType.CreditsEE, TutorialType.UpgradeCardIntroTutorial];

    private readonly Pupil pupil = new(play) { SecondsToRead = 3 };
    private readonly List<string> trail = [];

    /// <summary>What follows when the pupil has come to a step for the first time.</summary>
    public enum Then
    {
        GoOn,
        LookAgain,
        Stop,
    }

    public List<string> Met => met;

    /// <summary>Also upgrades cards, fights the first match to its end, and is not content without a guild.</summary>
    public bool IsWholeHour
    {
        get => pupil.SeeksCompany;
        init => pupil.SeeksCompany = pupil.IsEager = value;
    }

    /// <summary>Called before every look at the screen.</summary>
    public Action? Meanwhile { get; set; }

    private bool IsOver => LoginModel.Instance.IsLoggedIn && SessionZl.GameworldServer.IsConnected
        && UserModel.Instance.BattleHistory.Count > 0 && !Enum.GetValues<TutorialType>().Except(NeverTaught).Any(IsDue)
        && !IsQuestDone && !IsLonely && play.CanPress("MainScreen/Battle");

    private bool IsLonely => IsWholeHour && !GuildsModel.Instance.IsInGuild;

    private static bool IsQuestDone => QuestModel.Instance.ActiveQuests.Exists(quest => quest.IsCompleted);

    private string? Errand => !TutorialsModel.Instance.AreAllTutorialBattlesFinished ? null
        : IsDue(TutorialType.GuildIntroductionTutorial) ? "Guilds"
        : IsDue(TutorialType.EditDeckFullDeckTutorial) ? "MainScreen/Deck"
        : IsDue(TutorialType.ClaimSpellRewardTutorial) ? "Open!"
        : IsQuestDone && !IsDue(TutorialType.QuestClaim) ? "Navigation/Quests"
        : IsLonely && UserModel.Instance.BattleHistory.Count > 0 ? "Guilds"
        : null;

    /// <summary>Returns whether all is learnt.</summary>
    public bool Attend(Func<string, Then> atNewStep)
    {
        var isStopped = false;
        try
        {
            play.Learn(() => isStopped = Act(atNewStep) == Then.Stop, () => isStopped || IsOver);
            return !isStopped;
        }
        catch (Exception error) when (error is PlayException or LoggedErrorException)
        {
            throw new PlayException($"{error.Message}\nThe last steps:\n  {string.Join("\n  ", trail.TakeLast(25))}");
        }
    }

    private static bool IsDue(TutorialType type) => !TutorialsModel.Instance.IsTutorialFinished(type);

    /// <summary>The place, the deed, and what the tutorial says or points at. A popup is the same after every battle.</summary>
    private static string NameOf(Pupil.Deed deed)
    {
        var popup = PopupManager.Instance.TopPopupAddon;
        var place = popup is null or BattleEndedPopup
            ? $"{Play.LessonsDone} {(popup != null ? "result" : Play.Scene == "MainMenu" ? "menu" : "battle")}"
            : popup.GetType().Name;
        var hand = SceneObject.FindComponents<TutorialHand>().Find(hand => hand.GlobalVisible);
        // What is said while one plays changes from card to card.
        var isHinted = popup == null && HintController.Instance.TopHint.OrNull() is { IsClosed: false, GlobalVisible: true };
        var shown = deed.Name == "card" ? null
            : isHinted ? string.Join(' ', Sight.WordsIn(HintController.Instance.TopHint!).Split(' ').Take(3))
            : hand?.StartComponent?.GetType().Name;
        return $"{place}, {deed.Name}, {shown}".TrimEnd(',', ' ');
    }

    private Then Act(Func<string, Then> atNewStep)
    {
        Meanwhile?.Invoke();
        var dawdles = Play.LessonsDone == BattleWithSpellHint
            && !met.Exists(step => step.StartsWith($"{BattleWithSpellHint} battle, hand", StringComparison.Ordinal));
        (pupil.Errand, pupil.SecondsToThink) = (Errand, dawdles ? 15 : 2);
        if (pupil.Look() is not { } deed)
            return Then.LookAgain;
        var step = NameOf(deed);
        trail.Add(step);
        if (!met.Contains(step))
        {
            met.Add(step);
            if (atNewStep(step) is not Then.GoOn and var then)
                return then;
        }

        // A match that is given up counts for the first quest like any other.
        if (!IsWholeHour && deed.Name == "card" && BattleMaster.Instance.GameType == Protocol.BattleType.Multiplayer)
            BattleMaster.Instance.Surrender();
        else
            deed.Do();
        return Then.GoOn;
    }
}
