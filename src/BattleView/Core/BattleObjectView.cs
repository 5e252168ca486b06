using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// What is seen of an object of the battle. It is bound and activated, updated while its object lives and for a while after,
/// and then goes back to its pool. A view only reads the battle.
/// </summary>
public partial class BattleObjectView : SceneBehaviourProxyEventDispatcher
{
    /// <summary>Seconds for which the view outlives its object.</summary>
    [Authored] protected float deactivationDelay;

    [Authored] public List<AudioForViewEvent> ViewEventAudio = [];

    private StateBehaviourBase[] stateBehaviours = [];
    private StateMachine? behavioursOf;

    public static GeneralBattleSettings BattleSettings => SettingsProvider.DefaultProvider.GeneralBattleSettings!;

    public static BattleViewController3D? ViewController => ShownBattle.Current.ViewController;

    /// <summary>Null while the view lies in its pool.</summary>
    public ViewableBattleObject? Data
    {
        get;
        set
        {
            field = value;
            try
            {
                OnDataChanged();
            }
            catch (Exception error)
            {
                NLog.FatalError($"Error during initialization of view: {this} with object {value}", error);
            }
        }
    }

    /// <summary>It shows what a card would do, not something that exists.</summary>
    public bool IsPreview { get; set; }

    public VfxPoolingData PoolingData { get; private set; }

    public StateMachine? Animator => PoolingData.Animator;

    public SubSpellViewBase[] SubSpellViews { get; private set; } = [];

    public CreepOwner Owner => Data?.Owner ?? CreepOwner.UndefinedCreepOwner;

    public bool IsLeftPlayer => Data == null || CreepOwnerUtil.IsOnTheLeft(Data.Owner);

    public bool IsRightPlayer => !IsLeftPlayer;

    public bool FirstUpdateDone { get; private set; }

    public void ViewActivated()
    {
        (FirstUpdateDone, DeathAnimationStarted, TimeSinceDeath) = (false, false, 0);
        try
        {
            PoolingData.OnFetch();
            OnViewActivated();
        }
        catch (Exception error)
        {
            NLog.FatalError("Error during initialization of view: " + this, error, this);
        }
    }

    /// <summary>Each frame from the object's first act on.</summary>
    public void OnUpdateView(float dT)
    {
        if (!FirstUpdateDone)
        {
            FirstUpdateDone = true;
            OnFirstUpdateView();
        }

        // A view may be told to die while its object lives on, as projectiles are when the battle ends.
        if (Data is { IsActive: true } && !DeathAnimationStarted)
            UpdateView(dT);
        else if (Data != null)
            UpdateDeath(dT);
        UpdateStateBehaviours(dT);
    }

    public virtual void UpdateBeforeFirstAct(float dT) => UpdateStateBehaviours(dT);

    /// <param name="aimedSpell">What the player is aiming at this moment, if anything.</param>
    public virtual void UpdateHighlight(Spell? aimedSpell)
    {
    }

    public virtual void OnViewEvent(ViewEvent viewEvent)
    {
        foreach (var audio in ViewEventAudio)
        {
            if (audio.EventType != viewEvent.Type)
                continue;
            AudioSystem.PostEvent(audio.AudioEvent, SceneObject);
            break;
        }

        PoolingData.OnViewEvent(viewEvent);
    }

    public virtual void OnBattleEnded(BattleEndArgs? args)
    {
    }

    /// <summary>Names everything that this view may need during the battle.</summary>
    public virtual void PreloadDependencies(BattleResourcesLoader loader) => loader.LoadShaders(SceneObject);

    /// <summary>With a duration above 0 the effect goes back by itself; otherwise the caller releases it.</summary>
    public SceneObject InstantiateViewEffect(SceneObject template, float duration, Vector3 position)
    {
        var effect = duration > 0 ? VFXPool.Instance.Fetch(template, duration) : VFXPool.Instance.Fetch(template);
        effect.Transform.Position = position;
        effect.Transform.LocalScale = Vector3.One;
        return effect;
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        PoolingData = SceneObject.AddComponentIfDoesntExist<VfxPoolingData>();
        SubSpellViews = [.. SceneObject.GetComponentsInChildren<SubSpellViewBase>(includeInactive: true)];
    }

    protected virtual void OnDataChanged()
    {
    }

    protected virtual void OnViewActivated()
    {
        PaintSide();
        if (behavioursOf != Animator)
            (behavioursOf, stateBehaviours) = (Animator, [.. Animator?.GetBehaviours<StateBehaviourBase>() ?? []]);
        foreach (var behaviour in stateBehaviours)
        {
            behaviour.ParentView = this;
            behaviour.Reset();
        }
    }

    protected virtual void OnFirstUpdateView()
    {
        foreach (var part in SubSpellViews)
        {
            part.ParentView = this;
            part.OnFirstUpdateView();
        }
    }

    protected virtual void UpdateView(float dT)
    {
    }

    protected void UpdateStateBehaviours(float dT)
    {
        foreach (var behaviour in stateBehaviours)
            behaviour.OnUpdate();
        foreach (var part in SubSpellViews)
        {
            if (part.UpdateEnabled)
                part.OnUpdateView(dT);
        }
    }

    protected void PaintSide()
    {
        foreach (var renderer in PoolingData.Renderers)
        {
            if (renderer.Alive() && renderer is not EffectRenderer)
                SideColors.Paint(renderer, IsLeftPlayer);
        }
    }
}
