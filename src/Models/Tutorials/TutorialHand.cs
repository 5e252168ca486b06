using Gloamcraft.Battle;

namespace Gloamcraft.Models;

/// <summary>
/// An animated hand that shows repeatedly where to press or drag. Its positions are calculated in each frame, so it follows
/// components that move and changes of the window size.
/// </summary>
public sealed class TutorialHand : NGroup
{
    /// <summary>The share of the press duration in which the hand moves down. It then stays down.</summary>
    private const float ShareOfSinking = 0.8f;

    private const float RippleSeconds = 0.7f;

    private static readonly Vector2 Middle = new(0.5f, 0.5f);

    [Authored(Required = true)] private NComponent handSprite;

    /// <summary>A ring that spreads from the fingertip when the hand touches the screen.</summary>
    [Authored(Required = true)] private NComponent touchRing;

    /// <summary>
    /// The position of the fingertip in the sprite, as a share of its size. The hand rotates and scales around it.
    /// </summary>
    [Authored] private Vector2 fingertip;

    /// <summary>
    /// Where the hand presses a component, as a share of its size. It is below the text so that the hand doesn't cover it.
    /// </summary>
    [Authored] private Vector2 touchPoint = new(0.5f, 0.5f);

    private bool isAnimating, isMovingDown;
    private float initialScale, durationDown, durationMove, timePassed;
    private Vector2 startPos, targetPos2D;
    private NVector2? targetSpot;
    private NComponent? targetComponent;

    /// <summary>Null if the animation was started with plain positions.</summary>
    public NComponent? StartComponent { get; private set; }

    /// <summary>In degrees, counterclockwise.</summary>
    public float Rotation { get; set; }

    /// <summary>The end of the drag movement.</summary>
    public Vector2 TargetPosition => targetSpot is { } spot && IBattleModel.Instance.BattleCamera is { } camera
        ? camera.WorldToNScreen(spot.ToWorldPosition(0))
        : targetPos2D;

    public void StartAnimation(Vector2 startPos, Vector2 targetPos, float initialScale, float durationDown, float durationMove)
    {
        this.startPos = startPos;
        targetPos2D = targetPos;
        StartComponent = null;
        targetSpot = null;
        targetComponent = null;
        Begin(initialScale, durationDown, durationMove);
    }

    /// <summary>Without a target on the battlefield, the hand only presses.</summary>
    public void StartAnimation(NComponent start, NVector2? target, float initialScale, float durationDown, float durationMove)
    {
        StartComponent = start;
        targetSpot = target;
        targetComponent = null;
        Begin(initialScale, durationDown, durationMove);
    }

    public void StartAnimation(NComponent start, NComponent target, float initialScale, float durationDown, float durationMove)
    {
        StartComponent = start;
        targetSpot = null;
        targetComponent = target;
        Begin(initialScale, durationDown, durationMove);
    }

    public void StopAnimation() => isAnimating = false;

    /// <summary>Starts the last animation again from its beginning, if there was one.</summary>
    public void RestartAnimation()
    {
        isAnimating = durationDown + durationMove > 0;
        timePassed = 0;
    }

    protected override void EngineLateUpdate()
    {
        if (!isAnimating)
            return;
        if (StartComponent.Alive())
        {
            startPos = PointIn(StartComponent, targetSpot == null && targetComponent == null ? touchPoint : Middle);
            targetPos2D = targetComponent.Alive() ? PointIn(targetComponent, Middle) : startPos;
        }

        if (timePassed < durationDown)
            PressDown(timePassed / durationDown);
        else
            Move((timePassed - durationDown) / durationMove);
        timePassed = (timePassed + Clock.FrameTime) % (durationDown + durationMove);
    }

    private static Vector2 PointIn(NComponent thing, Vector2 share) =>
        NComponentPositioningHelper.ToRootSpace(thing, new Vector2(share.x * thing.Width, share.y * thing.Height));

    private static void Sound(string inBattle, string inMenu) =>
        AudioSystem.PostEvent(IBattleModel.Instance.BattleHasStarted ? inBattle : inMenu);

    private void Begin(float scale, float down, float move)
    {
        initialScale = scale;
        durationDown = down;
        durationMove = move;
        isAnimating = true;
        isMovingDown = false;
        timePassed = 0;
        EngineLateUpdate();
    }

    private void PressDown(float progress)
    {
        if (!isMovingDown)
            Sound("TUTORIAL_INGAME_HAND_START", "TUTORIAL_UI_HAND_START");
        isMovingDown = true;
        Place(startPos, Scalar.Lerp(initialScale, 1, MathF.Min(1, progress / ShareOfSinking)));
    }

    /// <summary>The hand moves in the first half and rests in the second.</summary>
    private void Move(float progress)
    {
        var target = TargetPosition;
        if (isMovingDown && !startPos.Approximately(target))
            Sound("TUTORIAL_INGAME_HAND_MOVE", "TUTORIAL_UI_HAND_MOVE");
        isMovingDown = false;
        Place(Vector2.Lerp(startPos, target, MathF.Min(1, 2 * progress)), 1);
    }

    private void Place(Vector2 point, float scale)
    {
        var inWorld = Transform.TransformPoint(new Vector3(point.x, -point.y));
        handSprite.RotateTo(Rotation);
        handSprite.ScaleFromCenter(scale);
        handSprite.SetPivotPosition(inWorld, fingertip.x, fingertip.y);

        var ripple = Scalar.Clamp01((timePassed - ShareOfSinking * durationDown) / RippleSeconds);
        touchRing.Alpha = Scalar.Lerp(1, 0.55f, ripple);
        touchRing.ScaleFromCenter(Scalar.Lerp(0.55f, 1, ripple));
        touchRing.SetPivotPosition(inWorld, 0.5f, 0.5f);
    }
}
