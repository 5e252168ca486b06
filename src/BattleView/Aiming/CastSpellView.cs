using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Shows where and on which units a card would act. It uses its own spell object, which is never part of the battle. After
/// the card is released, the view stays until the card is played, the cast fails or the battle ends.
/// </summary>
public class CastSpellView : BattleObjectView
{
    private const float LifeTimeWithoutSpell = 5, TakenSeconds = 1;

    /// <summary>Inactive until the card is released.</summary>
    [Authored] private PrecastView? precast;

    private float time;

    /// <summary>True after the card has been released and its cast has been scheduled.</summary>
    public bool IsPrecast { get; private set; }

    /// <summary>
    /// The card in the hand. It can differ from the spell's card, because a mimic's spell only knows the copied card.
    /// </summary>
    public CardInfo? Card { get; set; }

    public Spell? Spell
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
            {
                animation.StartScale = Vector3.One;
                animation.EndScale = Vector3.Zero;
                animation.Stopped = true;
            }
            Transform.LocalScale = Vector3.One;
            EngineUpdate();
        }
    }

    /// <summary>True once the pointer position is known.</summary>
    protected bool PreviewUnits { get; private set; }

    /// <summary>The marker on the ground, which is the first renderer of the template.</summary>
    protected Renderer? Marker => PoolingData.Renderers is [var first, ..] ? first : null;

    public void SyncWithRaycastInfo(BattleRaycastInfo info)
    {
        Spell!.CastPosition = info.GridPosition;
        PreviewUnits = true;
    }

    /// <summary>Called when the card is released. The view moves to the position of the scheduled spell.</summary>
    public void StartPrecast(Spell? scheduled)
    {
        IsPrecast = true;
        // After the end of the battle no card is played any more, so the view would stay forever.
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

    /// <summary>Updates the position of the view. The spell has already updated its targets.</summary>
    protected virtual void OnUpdate(Spell spell, float dT) =>
        Transform.Position = (spell.Targets.Count == 0 ? spell.CastPosition : spell.ViewPosition).ToWorldPosition(0);

    private void OnCardPlayed(SpellAction? action)
    {
        if (this.Alive() && action?.Card is { } card && card == Card)
            SceneObject.Destroy();
    }
}
