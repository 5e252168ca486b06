namespace Gloamcraft.BattleView;

/// <summary>Each unit that the charge runs into is heard.</summary>
public sealed class ChargeSpellView : SpellView
{
    public override SceneObject? ApplyDamageEffect(CreepView? unit)
    {
        var effect = base.ApplyDamageEffect(unit);
        AudioSystem.PostEvent("DIVINE_08_HIT", unit.OrNull()?.SceneObject);
        return effect;
    }
}
