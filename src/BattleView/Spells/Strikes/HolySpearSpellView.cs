using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Moves a spear forward as far as the spell's projectile has flown.</summary>
public sealed class HolySpearSpellView : SpellView<HolySpearSpell>
{
    [Authored(Required = true)] private Transform projectile = null!;

    private Vector3 offset, originalOffset;

    public override SceneObject? ApplyDamageEffect(CreepView? unit)
    {
        var effect = base.ApplyDamageEffect(unit);
        if (unit.Alive())
            AudioSystem.PostEvent("DIVINE_11_IMPACT", unit.SceneObject);
        return effect;
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        originalOffset = projectile.LocalPosition;
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        projectile.LocalPosition = originalOffset;
        Transform.Right = spell.CastPosition.ToWorldPosition(0) - spell.InterpolatedPosition();
        offset = projectile.Position;
        AudioSystem.PostEvent("DIVINE_11_START", projectile.SceneObject);
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        if (spell.Projectile is { } flying)
        {
            projectile.Position =
                offset + projectile.Forward * Vector3.Distance(flying.InterpolatedPosition(), spell.InterpolatedPosition());
        }
    }
}
