namespace Gloamcraft.Client;

/// <summary>Which tutorials are finished.</summary>
[Shell]
public partial class TutorialsModel : BaseWizardModel<TutorialsModel>
{
    [Shell] public bool AreAllTutorialBattlesFinished => true;
    [Shell] public bool IsFirstBattleFinished => true;
    [Shell] public bool UserPlayedTutorialThisSession => false;
    [Shell] public int CurrentTutorialBattleId => -1;
    [Shell] public Battle.TutorialBattle? CurrentTutorialBattle => null;

    [Shell]
    public void StartNextTutorialBattle()
    {
    }

    [Shell]
    public void MarkTutorialFinished(TutorialType type, bool sendToServer)
    {
    }

    /// <summary>Here and on the server; the callback runs on its answer.</summary>
    [Shell] public void SkipAll(Action? callback) => callback?.Invoke();

    [Shell] public int NumOfTutorialBattles => 0;
    [Shell] public bool IsTutorialFinished(TutorialType type) => true;
}
