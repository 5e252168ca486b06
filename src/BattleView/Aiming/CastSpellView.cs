using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Shows where and on what a card would act. It has a spell of its own, which the battle never runs. Once the card is let
/// go it stays in place, until the card is played or fails, or the battle ends before either.
/// </summary>
public class CastSpellView : BattleObjectView
{
    private const float LifeTimeWithoutSpell = 5, TakenSeconds = 1;

    /// <summary>Inactive until the card is let go.</summary>
    [Authored] private PrecastView? precast;

    private float time;

    /// <summary>The card was let go, and its cast is scheduled.</summary>
    public bool IsPrecast { get; private set; }

    /// <summary>The one in the hand. A mimic's spell only knows the card that it has copied.</summary>
    public CardInfo? Card { get; set; }

    public virtual Spell? Spell
    {
        get;
        set
        {
            field = value;
            if (value?.MyWizardPlayer is { } wizard)
            {
                SafeSubscribe(wizard.CardPlayed, OnCardPlayed);
                SafeSubscribe(wizard.SpellCastFailed, OnCardPlayed);
                SafeSubscribe(ShownBattle.Current.Ended, SceneObject.Destroy);
                foreach (var renderer in PoolingData.Renderers)
                    Markers.Tint(renderer, value);
            }

            foreach (var animation in SceneObject.GetComponentsInChildren<AnimateScale>(includeInactive: true))
                (animation.StartScale, animation.EndScale, animation.Stopped) = (Vector3.One, Vector3.Zero, true);
            Transform.LocalScale = Vector3.One;
            EngineUpdate();
        }
    }

    /// <summary>The pointer has said where it is.</summary>
    protected bool PreviewUnits { get; private set; }

    /// <summary>The shape on the ground: the first renderer of the template.</summary>
    protected Renderer? Marker => PoolingData.Renderers is [var first, ..] ? first : null;

    public void SyncWithRaycastInfo(BattleRaycastInfo info)
    {
        Spell!.CastPosition = info.GridPosition;
        PreviewUnits = true;
    }

    /// <summary>The card is let go; the view goes to where the scheduled spell will act.</summary>
    public void StartPrecast(Spell? scheduled)
    {
        IsPrecast = true;
        // After the end no card is played any more.
        SafeSubscribe(ShownBattle.Current.Ended, SceneObject.Destroy);
        if (scheduled == null || Spell == null)
            return;
        Spell.CastPosition = scheduled.CastPosition;
        VFXPool.Instance.Show(UnitEffects.Taken, TakenSeconds, scheduled.ViewPosition.ToWorldPosition(0))
            ?.GetComponent<EffectGroup>()?.Tint = Markers.ColorOf(scheduled);
        StartPrecastAnimation(scheduled);
    }

    protected virtual void StartPrecastAnimation(Spell scheduled)
    {
        precast?.Show(scheduled);
        if (scheduled is { IsSingleTarget: true, SingleTarget: { } target })
            Markers.Tint(SingleTargetPrecastView.Create(target, radius: 1).GetComponentInChildren<Renderer>()!, scheduled);
        foreach (var animation in SceneObject.GetComponentsInChildren<AnimateScale>())
        {
            animation.Stopped = false;
            animation.ForceUpdate();
        }
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        Markers.NeverCull(Marker);
    }

    protected override void OnDataChanged()
    {
        base.OnDataChanged();
        Spell = (Spell?)Data;
    }

    protected override void EngineUpdate()
    {
        if (Spell is { } spell)
        {
            spell.InvalidateTargets();
            OnUpdate(spell, Clock.FrameTime);
        }
        else if ((time += Clock.FrameTime) > LifeTimeWithoutSpell)
        {
            SceneObject.Destroy();
        }
    }

    /// <summary>Places the view, once the spell has chosen its targets anew.</summary>
    protected virtual void OnUpdate(Spell spell, float dT) =>
        Transform.Position = (spell.Targets.Count == 0 ? spell.CastPosition : spell.ViewPosition).ToWorldPosition(0);

    private void OnCardPlayed(SpellAction? action)
    {
        if (this.Alive() && action?.Card is { } card && card == Card)
            SceneObject.Destroy();
    }
}
