using System.Linq;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Plays all the tutorials, including those on screens to which the game does not lead the player, and gives each step a name.
/// </summary>
/// <param name="met">The steps that earlier runs of the program have reached.</param>
public sealed class TutorialRun(Play play, List<string> met)
{
    /// <summary>The first tutorial battle that shows a hint about spells to an inactive player, counted from 0.</summary>
    private const int BattleWithSpellHint = 3;

    /// <summary>
    /// Steps that may stay unfinished: the hidden gems, and the introduction to upgrades if a card was upgraded before it.
    /// </summary>
    public static readonly TutorialType[] NeverTaught = [TutorialType.CreditsEE, TutorialType.UpgradeCardIntroTutorial];

    private readonly SimulatedBeginner beginner = new(play) { SecondsToRead = 3 };
    private readonly List<string> trail = [];

    /// <summary>What to do when a step is reached for the first time.</summary>
    public enum Then
    {
        GoOn,
        LookAgain,
        Stop,
    }

    public List<string> Met => met;

    /// <summary>Whether to upgrade cards, finish the first match and join a guild as well.</summary>
    public bool IsWholeHour
    {
        get => beginner.SeeksCompany;
        init => beginner.SeeksCompany = beginner.IsEager = value;
    }

    /// <summary>Called each time before the player looks at the screen.</summary>
    public Action? Meanwhile { get; set; }

    private bool IsOver => LoginModel.Instance.IsLoggedIn && SessionZl.GameworldServer.IsConnected
        && UserModel.Instance.BattleHistory.Count > 0 && !Enum.GetValues<TutorialType>().Except(NeverTaught).Any(IsDue)
        && !IsQuestDone && !LacksGuild && play.CanPress("MainScreen/Battle");

    private bool LacksGuild => IsWholeHour && !GuildsModel.Instance.IsInGuild;

    private static bool IsQuestDone => QuestModel.Instance.ActiveQuests.Exists(quest => quest.IsCompleted);

    private string? Errand => !TutorialsModel.Instance.AreAllTutorialBattlesFinished ? null
        : IsDue(TutorialType.GuildIntroductionTutorial) ? "Guilds"
        : IsDue(TutorialType.EditDeckFullDeckTutorial) ? "MainScreen/Deck"
        : IsDue(TutorialType.ClaimSpellRewardTutorial) ? "Open!"
        : IsQuestDone && !IsDue(TutorialType.QuestClaim) ? "Navigation/Quests"
        : LacksGuild && UserModel.Instance.BattleHistory.Count > 0 ? "Guilds"
        : null;

    /// <summary>
    /// Plays until everything is finished, or until a step requests to stop. Returns whether everything is finished.
    /// </summary>
    public bool Run(Func<string, Then> atNewStep)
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

    /// <summary>
    /// A step's name consists of the place, the action, and the beginning of the tutorial's text or the component that it points
    /// to. The popup at a battle's end has the same name after every battle.
    /// </summary>
    private static string NameOf(SimulatedBeginner.PlannedAction action)
    {
        var popup = PopupManager.Instance.TopPopupAddon;
        var place = popup is null or BattleEndedPopup
            ? $"{Play.LessonsDone} {(popup != null ? "result" : Play.Scene == "MainMenu" ? "menu" : "battle")}"
            : popup.GetType().Name;
        var hand = SceneObject.FindComponents<TutorialHand>().Find(hand => hand.GlobalVisible);
        // While the player plays cards, the hint's text differs for each card, so it is left out.
        var isHinted = popup == null && HintController.Instance.TopHint.OrNull() is { IsClosed: false, GlobalVisible: true };
        var shown = action.Name == "card" ? null
            : isHinted ? string.Join(' ', VisibleGui.TextIn(HintController.Instance.TopHint!).Split(' ').Take(3))
            : hand?.StartComponent?.GetType().Name;
        return $"{place}, {action.Name}, {shown}".TrimEnd(',', ' ');
    }

    private Then Act(Func<string, Then> atNewStep)
    {
        Meanwhile?.Invoke();
        var dawdles = Play.LessonsDone == BattleWithSpellHint
            && !met.Exists(step => step.StartsWith($"{BattleWithSpellHint} battle, hand", StringComparison.Ordinal));
        beginner.Errand = Errand;
        beginner.SecondsToThink = dawdles ? 15 : 2;
        if (beginner.Look() is not { } action)
            return Then.LookAgain;
        var step = NameOf(action);
        trail.Add(step);
        if (!met.Contains(step))
        {
            met.Add(step);
            if (atNewStep(step) is not Then.GoOn and var then)
                return then;
        }

        // Surrender to save time. The match still counts for the first quest.
        if (!IsWholeHour && action.Name == "card" && BattleMaster.Instance.GameType == Protocol.BattleType.Multiplayer)
            BattleMaster.Instance.Surrender();
        else
            action.Do();
        return Then.GoOn;
    }
}
