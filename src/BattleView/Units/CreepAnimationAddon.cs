using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Selects the animation clip for a minion's current action in every frame.</summary>
public sealed partial class CreepAnimationAddon : SceneBehaviourProxy, ICheckedContent
{
    private const float DeathEffectDuration = 2;

    [Authored] private Clip? spawnAnimation;
    [Authored] private Clip? idleAnimation;
    [Authored] private Clip? walkAnimation;
    [Authored] private Clip? specialMoveAnimation;
    [Authored] private Clip? primaryAttackAnimation;
    [Authored] private Clip? deathAnimation;
    [Authored] private Clip? stunStartAnimation;
    [Authored] private Clip? stunLoopAnimation;
    [Authored] private Clip? stunEndAnimation;

    /// <summary>If true, a unit that has grown takes slower steps.</summary>
    [Authored] private bool ScaleWalkSpeedWithSize;

    private MinionView? creepView;
    private bool attacking;
    private float lastProgress;
    private Vector3? scaleAtDeath;

    public void Reset()
    {
        creepAnimation?.EngineEnabled = true;
        attacking = false;
        scaleAtDeath = null;
        Stop();
        Hold(walkAnimation ?? idleAnimation, 0, fade: 0);
        LastPlayedAnimation = null;
    }

    public void OnDispose()
    {
        Stop();
        creepAnimation?.EngineEnabled = false;
    }

    public void UpdateAnimationState(Creep? creep)
    {
        if (creep is not { IsActive: true })
            return;
        var attacked = attacking;
        attacking = false;
        if (ShownBattle.Current.IsPaused)
            Stop();
        else if (ShownBattle.Current.HasEnded)
            FreezeAnimation();
        else if (creep.CurrentAction is AttackCreepAction)
            PlayAttackAnimation(creep, attacked);
        else if (creep.CreepSpellAction == Creep.SpellAnimationType.Freeze)
            Stop();
        else if (creep.CreepSpellAction == Creep.SpellAnimationType.Illusion)
            Hold(primaryAttackAnimation, 0);
        else if (creep.IsStunned || !RecoversFromStun())
            PlayAction(creep);
    }

    public void PlayPreviewAnimation()
    {
        Stop();
        PlayOnce(idleAnimation, fade: 0);
    }

    public void PlayDeathAnimation()
    {
        if (creepAnimation != null && deathAnimation != null && creepView != null)
        {
            PlayOnce(deathAnimation);
            var template = UnitEffects.Death(creepView.IsLeftPlayer);
            if (VFXPool.Instance.Show(template, DeathEffectDuration, Transform.Position) is { } effect)
                AttachToCreep.Attach(creepView, effect, Bone.Root);
            scaleAtDeath = Transform.LocalScale;
        }

        AudioSystem.PostEvent("MINION_DIE", SceneObject);
    }

    public void Check(Action<string> report)
    {
        if (GetComponentInChildren<ClipPlayer>(includeInactive: true) == null)
            report("The unit has no ClipPlayer for its clips.");
        if (idleAnimation == null || deathAnimation == null)
            report("A unit needs clips for standing and for its death.");
        var needed =
            BattleObjectView.BattleSettings.DeathSrinkAniationDelay + BattleObjectView.BattleSettings.DeathSrinkMaxDuration;
        if (GetComponent<MinionView>()?.DeactivationDelay < needed)
            report("The unit's deactivationDelay ends before it has fallen and shrunk.");
    }

    /// <summary>Shrinks the dead unit until it disappears.</summary>
    internal void UpdateDeath()
    {
        if (scaleAtDeath is not { } scale)
            return;
        var settings = BattleObjectView.BattleSettings;
        var start = settings.DeathSrinkAniationDelay;
        var end = MathF.Min(start + settings.DeathSrinkMaxDuration, creepView!.DeactivationDelay);
        if (creepView.TimeSinceDeath >= start)
            Transform.LocalScale = scale * (1 - Scalar.InverseLerp(start, end, creepView.TimeSinceDeath));
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        creepView = GetComponent<MinionView>();
        creepAnimation = GetComponentInChildren<ClipPlayer>();
    }

    private void PlayAction(Creep creep)
    {
        switch (creep.CurrentActionType)
        {
            case CreepActionType.Move:
                Loop(walkAnimation, ScaleWalkSpeedWithSize ? 1 / (float)creep.TargetScale : 1);
                break;
            case CreepActionType.Spawn:
                PlayOnce(spawnAnimation, fade: 0);
                break;
            case CreepActionType.SpecialMove:
                PlayOnce(specialMoveAnimation, fade: 0);
                break;
            case CreepActionType.Stun:
                PlayStunAnimation();
                break;
            default:
                Loop(idleAnimation);
                break;
        }
    }

    /// <summary>
    /// The position in the clip is set from the progress of the attack, so the visible hit matches the simulation at any
    /// attack speed.
    /// </summary>
    private void PlayAttackAnimation(Creep creep, bool goesOn)
    {
        var progress = creep.InterpolatedAttackProgress();
        if (!goesOn || progress < lastProgress)
            AudioSystem.PostEvent("MINION_ATTACK", SceneObject);
        attacking = true;
        lastProgress = progress;
        if (creepView is not { IsHalted: true })
            Hold(primaryAttackAnimation, progress);
    }

    private bool ShowsStun => LastPlayedAnimation is { } last && (last == stunStartAnimation || last == stunLoopAnimation);

    private void PlayStunAnimation()
    {
        if (!ShowsStun && stunStartAnimation != null)
            PlayOnce(stunStartAnimation);
        else if (stunStartAnimation == null || stunStartAnimation == stunLoopAnimation || !IsPlaying(stunStartAnimation))
            Loop(stunLoopAnimation);
    }

    /// <summary>Starts the clip that ends a stun. The clip of the next action is then blended in over it.</summary>
    private bool RecoversFromStun()
    {
        if (!ShowsStun || stunEndAnimation == null || stunEndAnimation == LastPlayedAnimation)
            return false;
        PlayOnce(stunEndAnimation);
        return true;
    }
}
