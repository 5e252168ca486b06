namespace Gloamcraft.Client;

/// <summary>Which tutorials are finished.</summary>
[Shell]
public partial class TutorialsModel : BaseWizardModel<TutorialsModel>
{
    private HashSet<int> unfinishedTutorials = [];

    [Shell] public bool AreAllTutorialBattlesFinished => true;
    [Shell] public bool IsFirstBattleFinished => true;
    [Shell] public bool LastFinishedBattleTillEndOfTutorial => false;
    [Shell] public bool UserPlayedTutorialThisSession => false;
    [Shell] public int CurrentTutorialBattleId => -1;
    [Shell] public Battle.TutorialBattle? CurrentTutorialBattle => null;

    [Shell]
    public void StartNextTutorialBattle()
    {
    }

    [Shell]
    public void MarkTutorialFinished(TutorialType type, bool sendToServer) => unfinishedTutorials.Remove((int)type);

    /// <summary>Here and on the server; the callback runs on its answer.</summary>
    [Shell] public void SkipAll(Action? callback) => callback?.Invoke();

    [Shell] public int NumOfTutorialBattles => 0;
    public bool IsTutorialFinished(TutorialType type) => !unfinishedTutorials.Contains((int)type);

    public override void Initialize(Protocol.WizardLoginResponse response)
    {
        base.Initialize(response);
        unfinishedTutorials = [.. response.tutorialsProgress!.nonCompletedSteps];
    }
}
