using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A wave through the ground. It plays a sound at every unit that it damages.</summary>
public sealed class ShockwaveSpellView : GroundWaveSpellView<ShockwaveSpell>
{
    public override void OnViewEvent(ViewEvent viewEvent)
    {
        if (viewEvent.Type == ViewEventType.DamageUnit && ObjectOf(viewEvent.Data as Creep) is { } victim)
            AudioSystem.PostEvent("GENERIC_07_HIT", victim);
        base.OnViewEvent(viewEvent);
    }

    protected override void SetOut(Projectile projectile, Vector3 direction) => Orb.Forward = direction;

    protected override float MeasureCrack() => crack.SharedMesh!.Bounds.Size.x;

    protected override void Follow(Vector3 projectile)
    {
        Orb.Position = projectile;
        ScrollTo(crack.Transform.Position);
        if (!IsFadingOut)
            ShowScroll(lastFadeInValue);
    }

    protected override void UpdateFadeOut(float dT)
    {
        ShowScroll(lastFadeInValue + fadeOutScrollCurve.Evaluate(timeSinceDeath));
        timeSinceDeath += dT;
    }
}
