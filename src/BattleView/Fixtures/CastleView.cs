using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// A building that represents the wizard. It shows its damage and where it is hit, and collapses when it is destroyed.
/// </summary>
public sealed class CastleView : CreepView
{
    private const float HitDuration = 0.5f, ExplosionDuration = 5;

    private static readonly int Damage = StateNames.Hash("Damage");

    [Authored] private SceneObject? HitEffect;
    [Authored] private SceneObject? ExplosionBlue;
    [Authored] private SceneObject? ExplosionRed;

    /// <summary>Called by events in its animation clips.</summary>
    public void PostAudioEvent(string eventName)
    {
        if (!ShownBattle.Current.IsPaused)
            AudioSystem.PostEvent(eventName, SceneObject);
    }

    public override void Deactivate()
    {
        var turn = Quaternion.FromAngles(0, IsLeftPlayer ? 0 : 180, 0);
        VFXPool.Instance.Show(IsLeftPlayer ? ExplosionBlue : ExplosionRed, ExplosionDuration, Vector3.Zero, turn);
        VFXCameraShake.Big();
        base.Deactivate();
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(ExplosionBlue);
        loader.LoadVfx(ExplosionRed);
        loader.LoadVfx(HitEffect);
    }

    protected override void UpdateInitialRotation()
    {
        var scale = Transform.LocalScale;
        Transform.Rotation = Quaternion.Identity;
        Transform.LocalScale = scale with { x = MathF.CopySign(scale.x, IsLeftPlayer ? 1 : -1) };
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        AudioSystem.PostEvent("INGAME_BASE_CONSTRUCT_START", SceneObject);
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        Animator?.SetFloat(Damage, 1 - (float)Creep!.CurrentHealthPercent);
    }

    protected override Vector3 AttackEffectPosition(CreepView attacker) =>
        attacker.BodyCenterPosition with { x = Transform.Position.x };

    protected override void OnHealthChange(HealthChangeEvent change)
    {
        base.OnHealthChange(change);
        if (change.HealthChange >= NFloat.Zero || change.HealthChangeSource == Creep
            || ViewController?.GetView(change.HealthChangeSource as Creep) is not CreepView attacker)
        {
            return;
        }
        var place = change.Projectile.GetSceneObject()?.Transform.Position ?? attacker.BodyCenterPosition;
        VFXPool.Instance.Show(HitEffect, HitDuration, place with { x = Transform.Position.x });
    }
}
