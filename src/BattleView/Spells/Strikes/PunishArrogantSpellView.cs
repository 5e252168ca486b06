namespace Gloamcraft.BattleView;

/// <summary>Shows a beam from one point in the sky to each unit that the spell damages.</summary>
public sealed class PunishArrogantSpellView : MultiEffectSpellView
{
    /// <summary>The template of a beam. It must be one unit long and point down from its origin.</summary>
    [Authored(Required = true)] private SceneObject onUnitRayEffect = null!;
    [Authored(Required = true)] private Transform raySource = null!;

    private readonly Dictionary<CreepView, Transform> spellEffects = [];

    public override SceneObject? ApplyDamageEffect(CreepView? unit)
    {
        // Without a spell this object is the template itself, and the beam would never be released.
        if (Data != null && unit.Alive() && !spellEffects.ContainsKey(unit))
            Aim(spellEffects[unit] = CreateEffect(onUnitRayEffect, raySource.Position).Transform, unit);
        return base.ApplyDamageEffect(unit);
    }

    public override void Dispose()
    {
        base.Dispose();
        spellEffects.Clear();
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(onUnitRayEffect);
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        UpdateRays();
    }

    protected override void DeadUpdate(float dT)
    {
        base.DeadUpdate(dT);
        UpdateRays();
    }

    private void UpdateRays()
    {
        foreach (var (unit, ray) in spellEffects)
        {
            if (unit.Alive())
                Aim(ray, unit);
        }
    }

    private void Aim(Transform ray, CreepView unit)
    {
        var foot = unit.Transform.Position;
        var way = raySource.Position - foot with { y = (unit.HeadPosition.y - foot.y) / 2 };
        ray.Up = way;
        ray.LocalScale = ray.LocalScale with { y = way.Length };
    }
}
