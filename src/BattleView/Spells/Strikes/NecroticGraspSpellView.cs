using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// A hand that moves through the ground, pulls down the units that it kills and disappears at the edge of the field.
/// </summary>
public sealed class NecroticGraspSpellView : GroundWaveSpellView<NecroticGraspSpell>
{
    /// <summary>The variants of the animation are used in turn, across all spells of this type.</summary>
    private static int currentRandom;

    [Authored] private AnimationCurve fadeOutMovementCurve = new();
    [Authored] private TimedEffect onUnitDied = new();
    [Authored] private int randomAnimations = 4;

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        if (viewEvent.Type == ViewEventType.ProjectileHit)
            PostOn(viewEvent.Data as Creep, "NECROMANCY_18_HIT");
        base.OnViewEvent(viewEvent);
    }

    public override SceneObject? ApplyDamageEffect(CreepView? unit)
    {
        if (!unit.Alive() || (unit.Data is Creep creep && creep.CurrentHealthPercent > NFloat.Zero))
            return base.ApplyDamageEffect(unit);
        AudioSystem.PostEvent("NECROMANCY_18_KILL", unit.SceneObject);
        var effect = Apply(onUnitDied, unit)!;
        effect.GetComponentInChildren<StateMachine>()?.SetInteger("Random", currentRandom++ % randomAnimations);
        return effect;
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        onUnitDied.Preload(loader);
    }

    protected override void SetOut(Projectile projectile, Vector3 direction)
    {
        Transform.Forward = direction;
        Orb.Forward = direction;
        Transform.Position = projectile.InterpolatedPosition();
    }

    protected override float MeasureCrack()
    {
        var rotation = crack.Transform.Rotation;
        crack.Transform.Rotation = Quaternion.Identity;
        var length = crack.Bounds.Size.y;
        crack.Transform.Rotation = rotation;
        return length;
    }

    protected override void Follow(Vector3 projectile)
    {
        if (!IsFadingOut)
            UpdatePosition(projectile, lastFadeInValue);
    }

    protected override void UpdateFadeOut(float dT)
    {
        timeSinceDeath += dT;
        var glide = (float)spell.Settings.ProjectileSpeed * dT * fadeOutMovementCurve.Evaluate(timeSinceDeath);
        UpdatePosition(Orb.Position + Orb.Forward * glide, lastFadeInValue + fadeOutScrollCurve.Evaluate(timeSinceDeath));
    }

    private void UpdatePosition(Vector3 position, float fade)
    {
        Orb.Position = position;
        ScrollTo(position);
        ShowScroll(fade);
    }
}
