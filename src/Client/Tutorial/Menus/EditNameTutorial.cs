using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Asks for a name after the last tutorial battle. It ends when the server has accepted the name.</summary>
public sealed class EditNameTutorial : MainMenuTutorial
{
    public override bool CanStartTutorial => base.CanStartTutorial && Model.AreAllTutorialBattlesFinished;

    protected override IEnumerator TutorialFlow()
    {
        yield return WaitForAllPopupsClosed();
        EditNamePopup.Show(EndTutorial);
    }
}
