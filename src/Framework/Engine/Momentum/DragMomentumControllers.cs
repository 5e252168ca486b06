/*
 * Measures the steps of a drag in three ways: straight along both axes, around the middle of the
 * screen, and around the middle with vertical travel added. Each class notes a reference when the
 * drag starts, then returns the change since the last frame and moves the reference on.
 * InitMomentumCalculators, called by the base constructor, fixes the damping of each axis in that
 * axis's unit.
 */
namespace Gloamcraft.Framework;

/// <summary>Follows the pointer on both axes. The unit is pixels.</summary>
public class PlaneDragMomentumController(
    Action<Vector2>? onMoveBy, IEventDispatcher? componentToSubscribeOn, Func<Vector2, Vector2>? transformDragDelta = null)
    : DragMomentumController(onMoveBy, componentToSubscribeOn, transformDragDelta)
{
    private Vector2 lastMousePosition;

    /// <summary>
    /// Read while the base constructor runs and copied into both calculators, so they don't notice
    /// if it changes later.
    /// </summary>
    protected virtual float Damping => new Dimension(1000f, 100f);

    protected override void InitMomentumCalculators()
    {
        currentMomentumX = new MomentumCalculator(Damping, HoldDurationBeforClearingMomentum);
        currentMomentumY = new MomentumCalculator(Damping, HoldDurationBeforClearingMomentum);
    }

    protected override void OnDragStarted() => lastMousePosition = PointerPosition;

    protected override Vector2 RecalculateMomentumOnDrag()
    {
        var delta = PointerPosition - lastMousePosition;
        lastMousePosition = PointerPosition;
        return delta;
    }
}

/// <summary>Turns around the middle of the screen with the pointer. The angle is on the first axis, in radians.</summary>
public class RadialDragMomentumController(
    Action<Vector2>? onMoveBy, IEventDispatcher? componentToSubscribeOn, Func<Vector2, Vector2>? transformDragDelta = null)
    : DragMomentumController(onMoveBy, componentToSubscribeOn, transformDragDelta)
{
    private float lastAngle;

    protected override void InitMomentumCalculators()
    {
        currentMomentumX = new MomentumCalculator(0.3f * MathF.PI, HoldDurationBeforClearingMomentum);
        // The steps measured here are 0 on this axis. The damping matters once a subclass or
        // transformDragDelta fills it: at a screen height of 1000, momentum falls by 400 per
        // second.
        currentMomentumY = new MomentumCalculator(0.4f * Screen.Height, HoldDurationBeforClearingMomentum);
    }

    protected override void OnDragStarted() => lastAngle = CalculateAngle();

    protected override Vector2 RecalculateMomentumOnDrag()
    {
        var angle = CalculateAngle();
        // Atan2 jumps between π and -π to the left of the middle. Going from 3.1 to -3.1 gives a
        // raw difference of -6.2, which normalizing turns into the real step of about 0.08.
        var delta = MathUtil.NormalizeAngleInRadians(angle - lastAngle);
        lastAngle = angle;
        return new Vector2(delta, 0f);
    }

    /// <summary>
    /// Zero points to the right and, as y grows downwards, the angle grows clockwise.
    /// </summary>
    private static float CalculateAngle() =>
        MathF.Atan2(PointerPosition.y - Screen.Height * 0.5f, PointerPosition.x - Screen.Width * 0.5f);
}

/// <summary>Like <see cref="RadialDragMomentumController"/>, with the pointer's vertical movement on the second axis.</summary>
public class RadialWithLinearYDragMomentumController(
    Action<Vector2>? onMoveBy, IEventDispatcher? componentToSubscribeOn, Func<Vector2, Vector2>? transformDragDelta = null)
    : RadialDragMomentumController(onMoveBy, componentToSubscribeOn, transformDragDelta)
{
    private Vector2 lastMousePosition;

    protected override void OnDragStarted()
    {
        // Without this call, the first angle step would be measured from the end of the previous
        // drag.
        base.OnDragStarted();
        lastMousePosition = PointerPosition;
    }

    protected override Vector2 RecalculateMomentumOnDrag()
    {
        var delta = new Vector2(base.RecalculateMomentumOnDrag().x, PointerPosition.y - lastMousePosition.y);
        lastMousePosition = PointerPosition;
        return delta;
    }
}
