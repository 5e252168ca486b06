namespace Gloamcraft.Client;

/// <summary>A tutorial that a screen runs when it is due.</summary>
[Shell]
public class TutorialController : SceneBehaviourProxy
{
    public bool TutorialReady => false;

    public System.Collections.IEnumerator StartTutorialAndWaitComplete()
    {
        yield break;
    }
}
