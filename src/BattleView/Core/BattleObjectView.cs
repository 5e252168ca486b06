using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Displays an object of the battle. A view is assigned to its object and activated. It is updated while the object exists
/// and for some time afterwards, and then returns to its pool. Views only read the state of the battle.
/// </summary>
public partial class BattleObjectView : SceneBehaviourProxyEventDispatcher
{
    /// <summary>The time in seconds for which the view stays visible after its object has ended.</summary>
    [Authored] protected float deactivationDelay;

    [Authored] public List<AudioForViewEvent> ViewEventAudio = [];

    private StateBehaviourBase[] stateBehaviours = [];
    private StateMachine? behavioursOf;

    public static GeneralBattleSettings BattleSettings => SettingsProvider.DefaultProvider.GeneralBattleSettings!;

    public static BattleViewController3D? ViewController => ShownBattle.Current.ViewController;

    /// <summary>Null while the view is in its pool.</summary>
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

    /// <summary>True if the view only shows what a card would do.</summary>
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
        FirstUpdateDone = false;
        DeathAnimationStarted = false;
        TimeSinceDeath = 0;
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

    /// <summary>Called every frame after the first update of the battle object.</summary>
    public void OnUpdateView(float dT)
    {
        if (!FirstUpdateDone)
        {
            FirstUpdateDone = true;
            OnFirstUpdateView();
        }

        // A view can be deactivated while its object still exists. This happens to projectiles at the end of a battle.
        if (Data is { IsActive: true } && !DeathAnimationStarted)
            UpdateView(dT);
        else if (Data != null)
            UpdateDeath(dT);
        UpdateStateBehaviours(dT);
    }

    public virtual void UpdateBeforeFirstAct(float dT) => UpdateStateBehaviours(dT);

    /// <param name="aimedSpell">The spell that the player is currently aiming, or null.</param>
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

    /// <summary>Registers everything that this view may need during the battle.</summary>
    public virtual void PreloadDependencies(BattleResourcesLoader loader) => loader.LoadShaders(SceneObject);

    /// <summary>
    /// If the duration is greater than 0, the effect returns to its pool automatically. Otherwise the caller must release it.
    /// </summary>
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
        {
            behavioursOf = Animator;
            stateBehaviours = [.. Animator?.GetBehaviours<StateBehaviourBase>() ?? []];
        }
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
