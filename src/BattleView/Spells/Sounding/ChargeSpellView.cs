namespace Gloamcraft.BattleView;

/// <summary>Plays a sound for each unit that the charge hits.</summary>
public sealed class ChargeSpellView : SpellView
{
    public override SceneObject? ApplyDamageEffect(CreepView? unit)
    {
        var effect = base.ApplyDamageEffect(unit);
        AudioSystem.PostEvent("DIVINE_08_HIT", unit.OrNull()?.SceneObject);
        return effect;
    }
}
