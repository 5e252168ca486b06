using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Counts what one player's quests gain in a battle.</summary>
[Shell]
public sealed class BattleQuestTracker(WizardPlayer player) : IBattleQuestTracker
{
    public WizardPlayer Player => player;

    public void BattleEnded(BattleEndArgs result)
    {
    }

    public List<QuestProgress> GetProgressAsProto() => [];

    public void UpdateQuestModel()
    {
    }
}
