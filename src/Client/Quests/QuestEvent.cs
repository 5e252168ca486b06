/*
 * Pairs the type of an event with a quantity; AddParameter returns a QuestEvent, so that calls can
 * be chained and end with UpdateQuest.
 */
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Something that has happened, and that a quest may count.</summary>
[Shell]
public readonly record struct QuestEvent(UserEventType EventType, int Quantity)
{
    public static void CharacterUnlocked(Protocol.WizardType wizard)
    {
    }

    public QuestEvent AddParameter(ParameterKey key, bool value) => this;

    public QuestEvent AddParameter(ParameterKey key, int value) => this;

    public void UpdateQuest(bool sendToServer)
    {
    }
}

[Shell]
public enum ParameterKey
{
    /// <summary>
    /// The values are explicit, so reordering the names does not change them.
    /// </summary>
    UserWizard = 4,
    OpponentWizard = 5,
    BattleWon = 6,
}
