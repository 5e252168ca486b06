using System.Collections;

namespace Gloamcraft.Client;

/// <summary>A tutorial about quests.</summary>
[Shell]
public class QuestTutorial : MainMenuTutorial
{
    public override bool CanStartTutorial => false;

    protected override IEnumerator TutorialFlow()
    {
        yield break;
    }
}
