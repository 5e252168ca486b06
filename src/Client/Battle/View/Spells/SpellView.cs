namespace Gloamcraft.Client;

/// <summary>What is seen of a spell.</summary>
[Shell]
public class SpellView : BattleObjectView
{
    public virtual SceneObject? ApplyDamageEffect(CreepView? unit) => null;

    public virtual SceneObject? ApplyHealingEffect(CreepView? unit) => null;

    public virtual SceneObject? ApplyCreepAttackEffect(CreepView? unit) => null;
}
