using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A tower that charges, fires in sync with its attack, and collapses.</summary>
public sealed class WizardDefenseTowerView : CreepView
{
    private const float EffectDuration = 2, FlareLead = 0.35f, ShotFade = 0.2f;

    /// <summary>The parts of the firing clip before and after the moment of the attack.</summary>
    private const float ShotBefore = 0.33f, ShotAfter = 0.66f;

    [Authored(Required = true)] private SceneObject FireRed, FireBlue, ChargeRed, ChargeBlue, ExplosionRed, ExplosionBlue;
    [Authored(Required = true)] private Clip chargeStartClip, chargeLoopClip, chargeEndClip, shootClip, deathClip;
    [Authored(Required = true)] private Renderer towerRenderer;
    [Authored(Required = true)] private Material redMaterial, blueMaterial;

    private ClipPlayer towerAnimation;
    private StartLoopEndAnimation chargeClip;

    private float Period => 1 / (float)Creep!.AttackSpeed;

    /// <summary>The time in seconds between the start of an attack and the start of the firing clip.</summary>
    private float FireStart => Period * (float)Creep!.UpswingPercent - ShotBefore * shootClip.Length;

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type != ViewEventType.AttackStart)
            return;
        Show(ChargeBlue, ChargeRed);
        AudioSystem.PostEvent("TOWER_CHARGE_START", SceneObject);
        InvokeAfterSeconds(EffectDuration, () => AudioSystem.PostEvent("TOWER_CHARGE_END", SceneObject));
        if (FireStart > FlareLead)
            InvokeAfterSeconds(FireStart - FlareLead, Fire);
        else
            Fire();
    }

    public override void Deactivate()
    {
        if (DeathAnimationStarted)
            return;
        DeathAnimationStarted = true;
        ReadyToDie();
        Show(ExplosionBlue, ExplosionRed);
        towerAnimation.Play(deathClip);
        TowerAnnouncer.TowerFell(Owner);
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        foreach (var effect in (SceneObject[])[FireRed, FireBlue, ChargeRed, ChargeBlue, ExplosionRed, ExplosionBlue])
            loader.LoadVfx(effect);
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        towerAnimation = SceneObject.AddComponentIfDoesntExist<ClipPlayer>();
        chargeClip = new StartLoopEndAnimation(towerAnimation, chargeStartClip, chargeLoopClip, chargeEndClip);
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        towerRenderer.SwitchMaterial(IsLeftPlayer ? blueMaterial : redMaterial);
        chargeClip.Reset();
        // The view may still be in the collapsed state of the last tower that it showed.
        towerAnimation.Play(chargeEndClip);
        TowerAnnouncer.TowerBuilt(Owner);
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        if (ShownBattle.Current.IsPaused)
            return;
        if (Creep!.CurrentAction is AttackCreepAction)
        {
            AnimateAttack((float)Creep.AttackProgress * Period - FireStart);
        }
        else if (chargeClip.IsPlaying)
        {
            chargeClip.SetEndTrigger();
            chargeClip.Progress();
        }
    }

    protected override void OnHealthChange(HealthChangeEvent change)
    {
        if (change.HealthChange < NFloat.Zero)
        {
            AudioSystem.PostEvent("TOWER_HURT", SceneObject);
            TowerAnnouncer.TowerHurt(Owner);
        }

        base.OnHealthChange(change);
    }

    private void AnimateAttack(float secondsIntoShot)
    {
        if (secondsIntoShot < 0 || secondsIntoShot > (ShotBefore + ShotAfter) * shootClip.Length)
            chargeClip.Progress();
        else if (!towerAnimation.IsPlaying(shootClip))
            towerAnimation.CrossFade(shootClip, ShotFade);
    }

    private void Fire()
    {
        AudioSystem.PostEvent("TOWER_SUBFLARE", SceneObject);
        Show(FireBlue, FireRed);
    }

    private void Show(SceneObject blue, SceneObject red) =>
        VFXPool.Instance.Show(IsLeftPlayer ? blue : red, EffectDuration, Transform.Position, Quaternion.Identity);
}
