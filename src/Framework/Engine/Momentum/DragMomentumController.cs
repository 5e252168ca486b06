/*
 * Turns the drag events of a component into movement steps and, after the release, into a glide
 * that slows down. During a drag, the per-frame Update gets a step from the subclass, adds it to
 * the momentum of both axes and passes it to MoveBy. The end of the drag hands that momentum to an
 * animation, which feeds the same MoveBy. Unsubscribe detaches the controller from the component
 * and the frame event, and stops the glide.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Moves content while a component is dragged, and lets it glide after the release. Pressing the component stops the glide.
/// </summary>
public abstract class DragMomentumController
{
    public const float MaxDurationInSeconds = 4f;
    /// <summary>
    /// Subclasses pass this to their calculators as the timeout: a pointer held still for longer
    /// than this before the release leaves no momentum for a glide.
    /// </summary>
    public const float HoldDurationBeforClearingMomentum = 0.15f;

    protected MomentumCalculator currentMomentumX;
    protected MomentumCalculator currentMomentumY;

    private readonly Action<Vector2>? onMoveBy;
    private readonly Func<Vector2, Vector2>? transformDragDelta;
    /// <summary>
    /// Not null exactly while the three handlers and Update are attached, which keeps Update from
    /// being attached twice.
    /// </summary>
    private IEventDispatcher? subscribedComponent;
    private NAnimation? activeAnimation;
    private bool isDragging;

    protected DragMomentumController(
        Action<Vector2>? onMoveBy, IEventDispatcher? componentToSubscribeOn, Func<Vector2, Vector2>? transformDragDelta)
    {
        // Runs before the body of a derived constructor, so an override can't use anything that is
        // set there.
        InitMomentumCalculators();
        this.onMoveBy = onMoveBy;
        SubscribeOn(componentToSubscribeOn);
        this.transformDragDelta = transformDragDelta;
    }

    /// <summary>The pointer's position in pixels from the top left corner of the screen.</summary>
    protected static Vector2 PointerPosition => new(Input.PointerPosition.x, Screen.Height - 1 - Input.PointerPosition.y);

    public void SubscribeOn(IEventDispatcher? component)
    {
        Unsubscribe();
        subscribedComponent = component;
        if (component == null)
            return;
        component.Subscribe(MouseEvents.OnDragStart, HandleDragStart);
        component.Subscribe(MouseEvents.OnDragEnd, HandleDragEnd);
        component.Subscribe(MouseEvents.OnPress, HandlePress);
        NEngineEvents.Update += Update;
    }

    public void Unsubscribe()
    {
        if (subscribedComponent != null)
        {
            subscribedComponent.Unsubscribe(MouseEvents.OnDragStart, HandleDragStart);
            subscribedComponent.Unsubscribe(MouseEvents.OnDragEnd, HandleDragEnd);
            subscribedComponent.Unsubscribe(MouseEvents.OnPress, HandlePress);
            NEngineEvents.Update -= Update;
            subscribedComponent = null;
        }
        StopAnimation();
    }

    public void Clear()
    {
        currentMomentumX.ClearMomentum();
        currentMomentumY.ClearMomentum();
        StopAnimation();
    }

    /// <summary>Returns how far the content moves in this frame of the drag.</summary>
    protected abstract Vector2 RecalculateMomentumOnDrag();

    protected abstract void InitMomentumCalculators();

    protected virtual void OnDragStarted()
    {
    }

    protected virtual void MoveBy(Vector2 delta) => onMoveBy.CallIfNotNull(delta);

    private void HandleDragStart()
    {
        Clear();
        isDragging = true;
        OnDragStarted();
    }

    private void HandleDragEnd()
    {
        StartAnimation();
        isDragging = false;
    }

    private void HandlePress(EventArgs args)
    {
        if (args is PressArgs { IsDown: true })
            StopAnimation();
    }

    private void Update()
    {
        if (!isDragging)
            return;
        // Damping comes first, so that this frame's step counts in full. AddMomentum must get zero
        // steps too, because it checks the timeout on them.
        currentMomentumX.DampMomentum();
        currentMomentumY.DampMomentum();
        var delta = RecalculateMomentumOnDrag();
        if (transformDragDelta != null)
            delta = transformDragDelta(delta);
        currentMomentumX.AddMomentum(delta.x);
        currentMomentumY.AddMomentum(delta.y);
        MoveBy(delta);
    }

    private void StartAnimation()
    {
        var target = new Vector3(currentMomentumX.CurrentMomentum, currentMomentumY.CurrentMomentum, 0f);
        // An axis needs the square root of momentum over damping: 400 over 100 gives 2 s, and a
        // ratio above 16 is cut to 4 s. The axis that needs longer sets the time for both.
        var duration = Math.Min(MaxDurationInSeconds, Math.Max(currentMomentumX.Duration, currentMomentumY.Duration));
        Vector3 last = default;
        StopAnimation();
        activeAnimation = NAnimator.AddAnimation(
            value =>
            {
                // The animation reports the whole way so far, so only the difference is moved:
                // values of 30 and then 50 give steps of 30 and 20.
                var step = value - last;
                last = value;
                MoveBy(step.ToVector2());
            },
            EasingFunctions.EaseOutQuartic, default, target, duration);
        currentMomentumX.ClearMomentum();
        currentMomentumY.ClearMomentum();
    }

    private void StopAnimation() => NAnimator.StopAndClearAnimation(ref activeAnimation, false);
}
