using UIState = Gloamcraft.Framework.NComponent.UIState;

namespace Gloamcraft.Framework;

/// <summary>Changes the appearance of a component according to its UI state.</summary>
/// <typeparam name="T">The type of the object that is changed.</typeparam>
public abstract class AbstractStateAddon<T> : Addon<NComponent>
    where T : EngineObject
{
    private bool fakeState;
    private UIState stateToFake;

    public abstract T? Target { get; set; }

    /// <summary>Applies the appearance of the state.</summary>
    public abstract void UpdateState(UIState state);

    /// <summary>Shows the given state permanently, independent of the component's state.</summary>
    public void ActLikeInState(UIState state)
    {
        fakeState = true;
        stateToFake = state;
        UpdateState(state);
    }

    public void DontAct()
    {
        fakeState = false;
        ShowCurrentState();
    }

    protected static V Pick<V>(UIState state, V normal, V over, V down, V disabled, V dragged, V draggedOver) => state switch
    {
        UIState.Over => over,
        UIState.Down => down,
        UIState.Disabled => disabled,
        UIState.Dragged => dragged,
        UIState.DraggedOver => draggedOver,
        _ => normal,
    };

    protected virtual void OnStart()
    {
    }

    protected virtual void OnStartEditMode()
    {
    }

    protected virtual void OnAwake()
    {
    }

    protected virtual void OnAwakeEditMode()
    {
    }

    protected virtual void OnStateChangedHandler(EventArgs args)
    {
        if (args is NComponent.UIStateChangedEventArgs change)
            UpdateState(fakeState ? stateToFake : change.NewState);
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        if (NApplication.IsPlaying)
            OnAwake();
        else
            OnAwakeEditMode();
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        if (Target.Alive())
            ShowCurrentState();
        SafeSubscribe(MyComponent, NComponent.UIStateChanged, OnStateChangedHandler);
        if (NApplication.IsPlaying)
            OnStart();
        else
            OnStartEditMode();
    }

    /// <summary>Sets the value for one state, and applies it if the component is in that state.</summary>
    protected void SetValue<V>(ref V field, V value, UIState state)
    {
        if (EqualityComparer<V>.Default.Equals(field, value))
            return;
        field = value;
        if (MyComponentExists && MyComponent.CurrentUIState == state)
            UpdateState(state);
    }

    protected void SetTarget(ref T? field, T? value)
    {
        if (ReferenceEquals(field, value))
            return;
        field = value;
        ShowCurrentState();
    }

    protected void ShowCurrentState() => UpdateState(MyComponent.CurrentUIState);
}

/// <summary>Can animate the change to another state. A new change stops the current animation.</summary>
public abstract class AbstractAnimatedStateAddon<T> : AbstractStateAddon<T>
    where T : EngineObject
{
    [Authored] private bool animated;
    [Authored] private float animationDuration = 0.2f;
    private NAnimation? currentAnimation;

    public bool Animated { get => animated; set => animated = value; }

    /// <summary>In seconds.</summary>
    public float AnimationDuration { get => animationDuration; set => animationDuration = value; }
    public NAnimation? CurrentAnimation { get => currentAnimation; set => currentAnimation = value; }

    public virtual void StopAnimation() => NAnimator.StopAndClearAnimation(ref currentAnimation, skipCallback: true);

    /// <summary>Calls the action with values from 0 to 1, or only with 1 if there is no animation.</summary>
    protected void Change(Action<float> apply)
    {
        StopAnimation();
        if (!Target.Alive())
            return;
        if (animated && NApplication.IsPlaying)
            currentAnimation = AddAnimation01(apply, EasingFunctions.EaseInOutSine, animationDuration);
        else
            apply(1f);
    }

    protected static float Blend(float from, float to, float progress) => progress == 1f ? to : from + (to - from) * progress;

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        StopAnimation();
    }
}
