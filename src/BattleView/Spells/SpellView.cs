using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// The view of a spell. It keeps the spell's position, passes its timing to the state machine and creates effects on the
/// affected units. Most spells use this class directly and define their look in their templates.
/// </summary>
public partial class SpellView : BattleObjectView
{
    private static readonly int NormalizedTimeParameter = StateNames.Hash("NormalizedTime");
    private static readonly int TimeParameter = StateNames.Hash("Time");
    private static readonly int RemainingTimeParameter = StateNames.Hash("RemainingTime");
    private static readonly int LowQualityTrigger = StateNames.Hash("Low");

    [Authored] private bool allowPositionSync = true;
    [Authored] private bool allowRotationSync;
    [Authored] private bool flipXForRightPlayer;
    [Authored] private bool rotateForRightPlayer;
    [Authored] private bool syncPositionAfterSpellEnd = true;

    /// <summary>If true, each use creates a new copy of the template.</summary>
    [Authored] private bool notReadyForPooling;

    [Authored] private TimedEffect onDealDamage = new();
    [Authored] private TimedEffect onDealHealing = new();
    [Authored] private TimedEffect onCreepAttack = new();

    /// <summary>An effect that remains on the ground for some time.</summary>
    [Authored] private TimedEffect trace = new();

    /// <summary>Null while the view is in its pool.</summary>
    protected Spell spell = null!;

    private NVector2 lastPosition;

    /// <summary>The position of the current frame between the last two ticks.</summary>
    protected static NFloat Interpolation => ShownBattle.Current.Interpolation;

    /// <summary>The view of the spell's first target.</summary>
    protected CreepView? TargetView => ViewOf(spell?.SingleTarget);

    // When the view of the spell has already ended, units call these three methods on its template, which has no spell.
    public virtual SceneObject? ApplyDamageEffect(CreepView? unit) => Apply(onDealDamage, unit);

    public virtual SceneObject? ApplyHealingEffect(CreepView? unit) => Apply(onDealHealing, unit);

    /// <summary>Shows the effect on a unit that was hit by a unit under this spell.</summary>
    public virtual SceneObject? ApplyCreepAttackEffect(CreepView? unit) => Apply(onCreepAttack, unit);

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type == ViewEventType.End)
            AssignAdditionalParameters();
    }

    public override void UpdateBeforeFirstAct(float dT)
    {
        base.UpdateBeforeFirstAct(dT);
        SyncPosition();
        SyncRotation();
        if (!QualityController.Instance.AppliedSettings.Reflections)
            PoolingData.SetTrigger(LowQualityTrigger);
    }

    public override void OnBattleEnded(BattleEndArgs? args)
    {
        base.OnBattleEnded(args);
        spell.Deactivate();
        if (!DeathAnimationStarted)
            Deactivate();
    }

    public override void Deactivate()
    {
        HideArea();
        trace.Spawn(this, null, Transform.Position, Transform.Rotation);
        base.Deactivate();
    }

    public override void Dispose()
    {
        HideArea();
        if (Animator.Alive())
        {
            Animator.SetFloat(NormalizedTimeParameter, 0);
            Animator.SetFloat(TimeParameter, 0);
            if (spell != null)
                Animator.SetFloat(RemainingTimeParameter, (float)spell.Duration);
        }

        if (notReadyForPooling)
            PoolingData.ParentPool = null;
        base.Dispose();
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        onDealDamage.Preload(loader);
        onDealHealing.Preload(loader);
        onCreepAttack.Preload(loader);
        trace.Preload(loader);
        foreach (var fluff in SceneObject.GetComponentsInChildren<FluffOnTargets>())
            fluff.Preload(loader);
    }

    protected override void OnDataChanged()
    {
        base.OnDataChanged();
        spell = (Spell)Data!;
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        if (flipXForRightPlayer)
            Transform.LocalScale = new Vector3(IsLeftPlayer ? 1 : -1, 1, 1);
        if (rotateForRightPlayer)
            Transform.Forward = CreepOwnerUtil.BattlefieldForward(Owner).ToWorldPosition(0);
        CheckCoolMoveBuff();
        ShowArea();
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        SyncPosition();
        SyncRotation();
        AssignAdditionalParameters();
    }

    protected override void DeadUpdate(float dT)
    {
        base.DeadUpdate(dT);
        if (!syncPositionAfterSpellEnd)
            return;
        SyncPosition();
        SyncRotation();
    }

    protected virtual void SyncPosition()
    {
        if (!allowPositionSync)
            return;
        var position = spell.InterpolatedPosition(Interpolation);
        if (position.x == lastPosition.x && position.Lane == lastPosition.Lane)
            return;
        lastPosition = position;
        Transform.Position = position.ToWorldPosition(0);
    }

    protected static Quaternion RandomHeading() => Quaternion.FromAngles(0, Random.Shared.NextSingle() * 360, 0);

    protected static CreepView? ViewOf(Creep? creep) => ViewController?.GetCreepView(creep);

    protected static SceneObject? ObjectOf(Creep? creep) => ViewOf(creep)?.SceneObject;

    /// <summary>Performs the action later, unless the view has returned to its pool by then.</summary>
    protected void InvokeWhileShown(float seconds, Action action)
    {
        var shown = spell;
        InvokeAfterSeconds(seconds, () =>
        {
            if (spell == shown)
                action();
        });
    }

    protected SceneObject? Apply(TimedEffect effect, CreepView? unit) =>
        unit.Alive()
            ? effect.Spawn(this, unit.Transform, unit.Transform.Position, unit.Transform.Rotation) ?? unit.SceneObject
            : null;

    private void SyncRotation()
    {
        if (allowRotationSync && TargetView is { } target && target.Transform.Rotation != Transform.Rotation)
            Transform.Rotation = target.Transform.Rotation;
    }

    /// <summary>The state machine ignores parameters that it does not have.</summary>
    private void AssignAdditionalParameters()
    {
        if (!Animator.Alive() || !spell.HasDuration)
            return;
        var isOver = spell.TimeSinceInitialization > spell.Duration;
        var time = (float)(isOver ? spell.TimeSinceInitialization : spell.InterpolatedTimeSinceInitialization(Interpolation));
        var duration = (float)spell.Duration;
        Animator.SetFloat(NormalizedTimeParameter, duration > 0 ? time / duration : 1);
        Animator.SetFloat(TimeParameter, time);
        Animator.SetFloat(RemainingTimeParameter, duration - time);
    }
}

/// <summary>The view of a spell with a specific type.</summary>
public class SpellView<T> : SpellView where T : Spell
{
    protected new T spell = null!;

    protected override void OnDataChanged()
    {
        base.OnDataChanged();
        spell = (T)Data!;
    }
}
