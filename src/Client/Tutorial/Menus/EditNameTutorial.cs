using System.Collections;

namespace Gloamcraft.Client;

/// <summary>After the last tutorial battle, asks for a name. It ends when the server has accepted one.</summary>
public sealed class EditNameTutorial : MainMenuTutorial
{
    public override bool CanStartTutorial => base.CanStartTutorial && Model.AreAllTutorialBattlesFinished;

    protected override IEnumerator TutorialFlow()
    {
        yield return WaitForAllPopupsClosed();
        EditNamePopup.Show(EndTutorial);
    }
}
