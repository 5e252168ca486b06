using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>The gate of a side with its wizard. The wizard appears, casts spells, is hit, and finally wins or dies.</summary>
public sealed partial class WizardView : CharacterView, ICheckedContent
{
    private const float OwnCallToBattle = 3, OpponentsCallToBattle = 6;
    private const float FallSeconds = 0.9f, FallDepth = 0.5f;

    /// <summary>
    /// The change of mood per difference in health share, so a lead of 40 percent gives the full effect, and the speed of the
    /// change per second.
    /// </summary>
    private const float MoodPerLead = 2.5f, MoodPerSecond = 1.5f;

    [Authored] private SceneObject? spawnEffect;
    [Authored] private float spawnEffectDuration;
    [Authored] private bool flipSpawnEffect;

    /// <summary>The time in seconds for which nothing is visible after activation.</summary>
    [Authored] private float spawnAnimationDelay;

    [Authored] private SceneObject? deathEffect;
    [Authored] private float deathEffectDuration;

    /// <summary>The effect around the player's wizard after a victory. It stays until the battle is left.</summary>
    [Authored] private SceneObject? triumph;

    private WizardType wizardType;
    private GateDamage? damage;
    private float? fallTime;

    /// <summary>The health share at the last update of the music. Hits during a connection loss are not reported.</summary>
    private float heardHealth;

    private float mood;

    public override Material? DefaultMaterial => null;

    /// <summary>The position on top of the gate.</summary>
    public Vector3 FigurePosition => (Animator?.Transform ?? Transform).Position;

    /// <summary>At the end the whole gate collapses together with its wizard.</summary>
    protected override Vector3 Jolt
    {
        get
        {
            if (fallTime is not { } time)
                return Vector3.Zero;
            var t = Scalar.Clamp01(time / FallSeconds);
            return new Vector3(0.04f * MathF.Sin(time * 55) * (1 - t), -FallDepth * t * t, 0);
        }
    }

    private bool IsUsers => CreepOwnerUtil.IsControlledByUser(Owner);

    public override void Deactivate()
    {
        // The winner stays on his feet, even if his health ran out in the same tick as the loser's.
        if (DeathAnimationStarted || ShownBattle.Current.Result?.Winner == Owner)
            return;
        AudioEvents.WizardDeathStart.Post(wizardType, SceneObject);
        damage?.Update(0);
        fallTime = 0;
        SpawnEffect(deathEffect, deathEffectDuration, flip: false, AudioEvents.WizardDeathStart);
        VFXCameraShake.Big();
        PoolingData.ResetAnimator();
        Animator?.SetTrigger(WizardTriggers.Death);
        base.Deactivate();
    }

    public override void OnBattleEnded(BattleEndArgs? args)
    {
        base.OnBattleEnded(args);
        if (args == null || Data == null)
            return;
        if (args.Winner != Owner)
        {
            // The result is already decided. A wizard who surrendered dies in the same way as one who was defeated.
            Data.Deactivate();
            Deactivate();
            return;
        }

        PoolingData.ResetAnimator();
        Animator?.SetTrigger(WizardTriggers.Cheer);
        if (args.UserIsWinner && triumph.Alive())
            InstantiateViewEffect(triumph, 0, Transform.Position).Transform.Rotation = Transform.Rotation;
        AudioEvents.WizardWinStart.Post(wizardType, SceneObject);
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        if (projectileCastEffect is { SceneObject.IsTemplate: true })
            loader.LoadVfx(projectileCastEffect);
        loader.LoadVfx(spawnEffect);
        loader.LoadVfx(deathEffect);
        loader.LoadVfx(triumph);
        GetComponent<GateDamage>()?.Preload(loader);
    }

    public void Check(Action<string> report)
    {
        var figures = SceneObject.GetComponentsInChildren<WizardFigure>(includeInactive: true);
        foreach (var type in Enum.GetValues<WizardType>())
        {
            if (SettingsProvider.DefaultProvider.WizardMechanicsSettings?.GetWizard(type) != null
                && !figures.Exists(figure => figure.Type == type))
            {
                report($"The gate has no figure of the wizard {type}.");
            }
        }
    }

    protected override void OnViewActivated()
    {
        wizardType = (Creep as WizardCreep)?.WizardType ?? wizardType;
        ShowFigure();
        base.OnViewActivated();
        if (ShownBattle.Current.Simulator?.GetWizardPlayer(Owner) is { } player)
            SafeSubscribe(player.CardPlayScheduled, OnCardPlayScheduled);
        if (spawnAnimationDelay > 0)
        {
            PoolingData.DeactivateRenderers();
            InvokeAfterSeconds(spawnAnimationDelay, PoolingData.ActivateRenderers);
        }

        PrepareCastEffect();
        fallTime = null;
        mood = 0;
        UpdateLowestWizardHealth();
        Animator?.SetTrigger(WizardTriggers.Spawn);
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        // Not earlier, because a player who returns to a battle has missed the hits so far.
        damage = GetComponent<GateDamage>();
        damage?.Begin((float)Creep!.CurrentHealthPercent, IsLeftPlayer ? 1 : -1);
        if (!ShownBattle.Current.HasEnded)
        {
            InvokeAfterSeconds(IsUsers ? OwnCallToBattle : OpponentsCallToBattle,
                () => AudioEvents.VOWizardCallToBattle.Post(wizardType, SceneObject));
        }
    }

    /// <summary>Turns towards the centre of the field.</summary>
    protected override void UpdateInitialRotation()
    {
        Transform.Forward = Transform.Position.x > 0 ? Vector3.Left : Vector3.Right;
        SpawnEffect(spawnEffect, spawnEffectDuration, flipSpawnEffect);
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        var health = (float)Creep!.CurrentHealthPercent;
        damage?.Update(health);
        if (health != heardHealth)
            UpdateLowestWizardHealth();
        if (ViewController?.GetWizard(CreepOwnerUtil.GetOpposite(Owner)).OrNull()?.Creep is not { } rival)
            return;
        var lead = (float)(Creep!.CurrentHealthPercent - rival.CurrentHealthPercent);
        mood += Scalar.Clamp(Scalar.Clamp(lead * MoodPerLead, -1, 1) - mood, -MoodPerSecond * dT, MoodPerSecond * dT);
        Animator?.SetFloat(WizardTriggers.Mood, mood);
    }

    protected override void DeadUpdate(float dT)
    {
        fallTime += dT;
        base.DeadUpdate(dT);
    }

    protected override void OnHealthChange(HealthChangeEvent change)
    {
        if (change.HealthChange < NFloat.Zero)
            Flinch(change.HealthChangeSource as Creep);
        base.OnHealthChange(change);
        // If both wizards fall in the same tick, only the fall of the loser counts.
        if (Creep!.CurrentHealthPercent <= NFloat.Zero && ShownBattle.Current.Result?.Winner != Owner)
            AudioSystem.PostEvent(IsUsers ? "INGAME_FINALBLOW_DEFEAT" : "INGAME_FINALBLOW_VICTORY");
    }

    /// <summary>The gate spans all lanes, so the effect is shown in the lane of the attacker.</summary>
    protected override Vector3 AttackEffectPosition(CreepView attacker) =>
        attacker.BodyCenterPosition with { x = Transform.Position.x };

    private void ShowFigure()
    {
        foreach (var figure in SceneObject.GetComponentsInChildren<WizardFigure>(includeInactive: true))
        {
            figure.SceneObject.Active = figure.Type == wizardType;
            if (!figure.SceneObject.Active)
                continue;
            // The figure must turn towards the camera on both sides, so it is mirrored on the right.
            figure.Transform.LocalScale = new Vector3(IsLeftPlayer ? 1 : -1, 1, 1);
            PoolingData.Animator = figure.GetComponent<StateMachine>();
            Animator?.EngineEnabled = true;
            ProjectileExitPoint = figure.ExitPoint;
            bones = figure.Bones;
            MeshRenderer = figure.GetComponentInChildren<Renderer>();
        }
    }

    private void SpawnEffect(SceneObject? template, float duration, bool flip, AudioEventCache<WizardType>? sound = null)
    {
        if (VFXPool.Instance.Show(template, duration, Transform.Position, Transform.Rotation) is not { } effect)
            return;
        sound?.Post(wizardType, effect);
        var scale = template!.Transform.LocalScale;
        effect.Transform.LocalScale = flip && IsRightPlayer ? scale with { x = -scale.x } : scale;
        foreach (var part in effect.GetComponentsInChildren<SubSpellViewBase>())
            part.ParentView = this;
    }

    private void Flinch(Creep? attacker)
    {
        AudioEvents.WizardHit.Post(wizardType, SceneObject);
        VFXCameraShake.Small();
        if (attacker == null || ShownBattle.Current.IsFirstTimeUser)
            return;
        SoundLike(attacker);
        AudioEvents.WizardGetHit.Post(wizardType, SceneObject);
    }

    private void UpdateLowestWizardHealth()
    {
        var lowest = heardHealth = (float)Creep!.CurrentHealthPercent;
        if (ShownBattle.Current.Simulator?.Controller.GetWizard(CreepOwnerUtil.GetOpposite(Owner)) is { } rival)
            lowest = MathF.Min(lowest, (float)rival.CurrentHealthPercent);
        AudioSystem.SetParameter("RTPC_LOWEST_WIZARD_HEALTH", lowest * 100);
    }
}
