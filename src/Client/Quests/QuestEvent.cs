namespace Gloamcraft.Client;

/// <summary>Something that the player did, and that a quest may count.</summary>
[Shell]
public partial class QuestEvent
{
    [Shell]
    public static void CharacterUnlocked(WizardType wizardType)
    {
    }
}
