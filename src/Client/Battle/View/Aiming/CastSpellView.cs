using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>What is seen of a card while it is aimed.</summary>
[Shell]
public class CastSpellView : BattleObjectView
{
    public Spell? Spell => null;

    public void SyncWithRaycastInfo(BattleRaycastInfo info)
    {
    }

    public void StartPrecast(Spell spell) => SceneObject.Destroy();
}
