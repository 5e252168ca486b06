using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// The player's progress in the tutorial: the next battle and the unfinished steps. Progress takes effect immediately on the
/// client. The next login loads what the server has stored.
/// </summary>
public sealed class TutorialsModel : BaseWizardModel<TutorialsModel>
{
    public const int FinishedAllBattlesId = Battle.TutorialSettings.FinishedAllBattles;

    /// <summary>Its arguments are <see cref="TutorialHandShowEventArgs"/>.</summary>
    public static readonly EventType TutorialHandShow = EventManager.CreateEventType();

    private const int StepsOfATutorial = 100;

    private readonly HashSet<int> unfinishedTutorials = [];
    private readonly HashSet<int> tutorialsInProgress = [];

    /// <summary>The position of the next battle in the playing order, not its id.</summary>
    public int CurrentTutorialBattleId { get; private set; } = FinishedAllBattlesId;

    /// <summary>True if the last tutorial battle has been won since the login.</summary>
    public bool LastFinishedBattleTillEndOfTutorial { get; private set; }

    /// <summary>Not reset by a new login.</summary>
    public bool UserPlayedTutorialThisSession { get; private set; }

    public bool AreAllTutorialBattlesFinished => CurrentTutorialBattle is null or { IsRigged: true };
    public bool IsFirstBattleFinished => CurrentTutorialBattleId > 0 || AreAllTutorialBattlesFinished;
    public int NumOfTutorialBattles => TutorialSettings?.NumberOfTutorialBattles() ?? 0;
    public TutorialBattle? CurrentTutorialBattle => GetBattle(CurrentTutorialBattleId);
    public Battle.TutorialSettings? TutorialSettings => Game.Settings.TutorialSettings;
    public string CurrentBotName => CurrentTutorialBattle is { } battle ? NLocalization.Get(battle.BotNameKey) : "";

    public static bool StartTutorialBattle(TutorialBattle battle) => IBattleModel.Instance.StartTutorialBattle(battle);

    public static void SendTutorialEvent(Protocol.TutorialType type, int tutorialId) =>
        Handlers.TutorialEvent.Tell(new TutorialEventRequest { tutorialType = type, tutorialId = tutorialId });

    public static void SendTutorialStepEvent(int tutorialId, int stepNumber) =>
        SendTutorialEvent(Protocol.TutorialType.TutorialStep, tutorialId * StepsOfATutorial + stepNumber);

    public override void Initialize(WizardLoginResponse response)
    {
        base.Initialize(response);
        CurrentTutorialBattleId = response.tutorialsProgress!.numCompletedBattles;
        if (AreAllTutorialBattlesFinished)
            CurrentTutorialBattleId = FinishedAllBattlesId;
        unfinishedTutorials.UnionWith(response.tutorialsProgress.nonCompletedSteps);
    }

    public override void Clear()
    {
        base.Clear();
        CurrentTutorialBattleId = FinishedAllBattlesId;
        LastFinishedBattleTillEndOfTutorial = false;
        unfinishedTutorials.Clear();
        tutorialsInProgress.Clear();
    }

    public override void OnBattleEnded(BattleEndArgs args)
    {
        if (args.IsTutorial && !AreAllTutorialBattlesFinished)
            FinishTutorialBattle(args);
    }

    public TutorialBattle? GetBattle(int index) => index < 0 ? null : TutorialSettings?.GetBattle(index);

    /// <summary>A step that the server has never listed counts as finished.</summary>
    public bool IsTutorialFinished(TutorialType type) => !unfinishedTutorials.Contains((int)type);

    public bool IsTutorialInProgress(TutorialType type) => tutorialsInProgress.Contains((int)type);

    /// <summary>Returns false if all battles are finished, or another one has begun.</summary>
    public bool StartNextTutorialBattle()
    {
        if (CurrentTutorialBattle is not { } battle)
            return false;
        UserPlayedTutorialThisSession = true;
        return StartTutorialBattle(battle);
    }

    /// <summary>
    /// A lost battle must be played again. If the server does not store a victory, neither can the screens go back to the battle
    /// nor the rewards be taken away, so a new login is needed.
    /// </summary>
    public void FinishTutorialBattle(BattleEndArgs result)
    {
        var request = new FinishTutorialBattleRequest
        {
            tutorialBattleFinished = CurrentTutorialBattleId,
            won = result.UserIsWinner,
        };
        Handlers.FinishTutorialBattle.Commit(request, putBack: null, answer =>
        {
            ChangeExtensions.ReportFailure(answer);
            UserModel.Instance.GiveRewards(answer.rewards, cardsAreNew: false, ignoreCards: true);
            if (request.won && answer.status.IsSuccess())
                UserModel.Instance.UserInfo.BattlesWon++;
        });
        if (!result.UserIsWinner || ++CurrentTutorialBattleId < NumOfTutorialBattles)
            return;
        CurrentTutorialBattleId = FinishedAllBattlesId;
        LastFinishedBattleTillEndOfTutorial = true;
        AppsFlyerWrapperZL.trackEvent("tutorial_completed");
    }

    /// <summary>Skips the tutorial on the client and on the server. The callback is called after the server's response.</summary>
    public void SkipAll(Action? callback)
    {
        CurrentTutorialBattleId = FinishedAllBattlesId;
        unfinishedTutorials.Clear();
        Handlers.SkipTutorial.Ask(new SkipTutorialsRequest(), answer =>
        {
            UserModel.Instance.GiveRewards(answer.rewards, cardsAreNew: false);
            callback?.Invoke();
        });
    }

    public void MarkTutorialFinished(TutorialType type, bool sendToServer)
    {
        if (unfinishedTutorials.Remove((int)type) && sendToServer)
            Handlers.FinishTutorialStep.Tell(new FinishTutorialStepRequest { stepsFinished = { (int)type } });
    }

    /// <summary>For testing only. The step can then be played again.</summary>
    public void AddTutorial(TutorialType tutorial) => unfinishedTutorials.Add((int)tutorial);

    public void MarkAsInProgress(TutorialType type) => tutorialsInProgress.Add((int)type);

    public void MarkAsNotInProgress(TutorialType type) => tutorialsInProgress.Remove((int)type);

    public void DispatchTutorialHandShown(TutorialHand? hand)
    {
        if (hand.Alive())
            Dispatch(TutorialHandShow, new TutorialHandShowEventArgs(this, hand.TargetPosition));
    }

    public sealed class TutorialHandShowEventArgs(IEventDispatcher target, Vector2 targetPosition) : EventArgs(target, true, true)
    {
        public Vector2 TargetPosition => targetPosition;
    }
}
