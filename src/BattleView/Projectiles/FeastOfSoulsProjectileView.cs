namespace Gloamcraft.BattleView;

/// <summary>The ghost of a dead unit. It rises quickly, sinks towards the target of the spell and fades out.</summary>
public sealed class FeastOfSoulsProjectileView : ProjectileView
{
    private const float Peak = 2, RisingSeconds = 0.3f, BelowTheCentre = 0.5f;

    [Authored] private float startY;

    /// <summary>The glow and the particles of the ghost.</summary>
    [Authored(Required = true)] private EffectGroup look;

    private float endY;
    private float currentY;

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        look.Alpha = 0;
        currentY = startY;
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        if (TargetView is not { } target)
            return;
        endY = target.BodyCenterPosition.y;
        AudioSystem.PostEvent("NECROMANCY_12_GHOST_START", target.SceneObject);
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        Fade(dT);
        if (TargetView == null)
            return;
        var (goal, haste) = (float)Projectile.TimeSinceInitialization < RisingSeconds ? (Peak, 5) : (endY - BelowTheCentre, 2);
        currentY = Scalar.MoveTowards(currentY, goal, (goal - currentY) * (goal - currentY) * haste * dT);
        Transform.Position = Transform.Position with { y = currentY };
    }

    protected override void DeadUpdate(float dT) => Fade(-dT);

    private void Fade(float dT) => look.Alpha = Scalar.Clamp01(look.Alpha + dT / deactivationDelay);
}
