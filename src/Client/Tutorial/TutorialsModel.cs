namespace Gloamcraft.Client;

/// <summary>Which tutorials are finished.</summary>
[Shell]
public partial class TutorialsModel : BaseWizardModel<TutorialsModel>
{
    [Shell] public bool AreAllTutorialBattlesFinished => true;
}
