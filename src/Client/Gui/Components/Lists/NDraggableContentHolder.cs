/*
 * Defines the settings, events and operations of a viewport that scrolls a larger content group.
 * ScrollViewAddon is its partner: it reads ContentBounds to place the scroll bars, calls
 * MoveContent when a bar is moved, and listens to OnDraggableContentMoved and
 * OnContentBoundsChanged to follow the content. Amounts of movement are differences, not targets,
 * and share the sign rule of the places: a negative one goes towards the end.
 */
namespace Gloamcraft.Client;

/// <summary>
/// The scrolling viewport: a group with a clipping panel whose content the user moves by drag and wheel, and code with or
/// without animation. Places are in the holder's own space, y downwards; scrolling towards the end makes them negative.
/// </summary>
public partial class NDraggableContentHolder : NGroup
{
    public enum DragEffectType
    {
        None = 0,
        Momentum = 1,
        OnlyVerticalMomentum = 2,
        OnlyHorizontalMomentum = 3,
        OnlySnap = 4,
    }

    public enum BoundsCalculation
    {
        Children = 0,
        ContentGroup = 1,
        ChildrenAndContentGroup = 2,
    }

    /// <summary>
    /// A move made through a scroll bar counts as NotUserInput, even when the player drags the
    /// handle, because ScrollViewAddon makes the call for the bar.
    /// </summary>
    public enum ContentMovementReason
    {
        MouseWheelScroll = 0,
        Drag = 1,
        NotUserInput = 2,
    }

    public static readonly EventType OnDragFinished = EventManager.CreateEventType("OnDragFinished");
    /// <summary>
    /// ScrollViewAddon places its bars on this event and stops listening during its own moves,
    /// which would otherwise echo. It also compares the original target, so events from another
    /// holder are ignored.
    /// </summary>
    public static readonly EventType OnDraggableContentMoved = EventManager.CreateEventType("OnDraggableContentMoved");
    /// <summary>
    /// A new content size changes the length of the bars' handles and whether the bars are shown at
    /// all, which ScrollViewAddon recalculates here.
    /// </summary>
    public static readonly EventType OnContentBoundsChanged = EventManager.CreateEventType("OnContentBoundsChanged");
    public static readonly EventType OnAnimateSpringPushback = EventManager.CreateEventType("OnAnimateSpringPushback");
    public static readonly EventType DraggableContentHolderDragged = EventManager.CreateEventType("DraggableContentHolderDragged");
    public static readonly EventType DraggableContentHolderPressed = EventManager.CreateEventType("DraggableContentHolderPressed");
    public static readonly EventType DraggableContentHolderScrolled = EventManager.CreateEventType("DraggableContentHolderScrolled");
    public static readonly EventType DraggingEnabledEvent = EventManager.CreateEventType("DraggingEnabled");
    public static readonly EventType AnimationStartedEvent = EventManager.CreateEventType("AnimationStartedEvent");
    public static readonly EventType AnimationEndedEvent = EventManager.CreateEventType("AnimationEndedEvent");

    [Authored] private NGroup? contentGroup;
    [Authored] private bool inhibitEvents = true;
    [Authored] private bool restrictWithinPanel = true;
    [Authored] private bool disableDragIfFits;
    [Authored] private bool movingOnMultipleAxisRestricted;
    [Authored] private DragEffectType dragEffect = DragEffectType.Momentum;
    [Authored] private Vector3 movementScale = new(1f, 1f);
    [Authored] private BoundsCalculation boundsCalculationMode = BoundsCalculation.ContentGroup;

    /// <summary>Replaces each newly computed content box.</summary>
    public Func<Bounds, Bounds>? PostProcessBoundsSize;

    public NGroup? ContentGroup { get => contentGroup; set => contentGroup = value; }

    /// <summary>Drags, wheel turns and releases don't bubble further.</summary>
    public bool InhibitEvents { get => inhibitEvents; set => inhibitEvents = value; }
    public bool RestrictWithinPanel { get => restrictWithinPanel; set => restrictWithinPanel = value; }
    public bool DisableDragIfFits { get => disableDragIfFits; set => disableDragIfFits = value; }
    public bool MovingOnMultipleAxisRestricted { get => movingOnMultipleAxisRestricted; set => movingOnMultipleAxisRestricted = value; }
    public DragEffectType DragEffect { get => dragEffect; set => dragEffect = value; }

    /// <summary>0 locks an axis.</summary>
    public Vector3 MovementScale { get => movementScale; set => movementScale = value; }
    public BoundsCalculation BoundsCalculationMode { get => boundsCalculationMode; set => boundsCalculationMode = value; }

    [Shell] public bool DraggingEnabled { get; set; } = true;
    /// <summary>
    /// ScrollViewAddon reads Min as the scrolled distance. With content 1000 high in a holder 400
    /// high, Min.y runs from 0 at the start to -600 at the end. A box of size 0 gives a handle that
    /// fills the track.
    /// </summary>
    [Shell] public Bounds ContentBounds => default;
    [Shell] public bool ContentFitsPanel => true;
    [Shell] public bool ContentFitsPanelHorizontally => true;
    [Shell] public bool ContentFitsPanelVertically => true;
    [Shell] public Vector3 ContentOffset { get; set; }

    /// <summary>Ascending scroll positions, kept by reference.</summary>
    [Shell] public List<float>? VerticalContentSnapPoints { get; set; }
    /// <summary>
    /// Follows the same rules as the vertical points: ascending, and later changes to the caller's
    /// list show here. It is null until a list is assigned.
    /// </summary>
    [Shell] public List<float>? HorizontalContentSnapPoints { get; set; }
    [Shell] public bool ShouldClippingBeExpandedWhereContentFits { get; set; } = true;
    [Shell] public bool IsContentCutOffOnTheLeft => false;
    [Shell] public bool IsContentCutOffOnTheTop => false;
    [Shell] public bool IsContentCutOffOnTheRight => false;
    [Shell] public bool IsContentCutOffOnTheBottom => false;

    /// <summary>To be called after the content was changed.</summary>
    [Shell]
    public void ContentChanged(bool constrainMovement)
    {
    }

    /// <summary>
    /// The amount is in the holder's own units. To go a tenth of the way through 600 hidden units,
    /// ScrollViewAddon passes -60 on that axis.
    /// </summary>
    [Shell]
    public virtual void MoveContent(Vector3 amount, ContentMovementReason reason)
    {
    }

    /// <summary>
    /// Takes world units instead, so a distance computed from Width or ContentBounds belongs in
    /// MoveContent.
    /// </summary>
    [Shell]
    public void MoveContentWorldSpace(Vector3 amount)
    {
    }

    /// <summary>
    /// The first argument is the distance to travel, so the current place has to be subtracted from
    /// a wanted one.
    /// </summary>
    [Shell]
    public void AnimateContentMovement(
        Vector3 positionDelta, float duration, Func<float, float> easingFunction, float delay = 0f, Action? callback = null)
    {
    }

    [Shell]
    public void StopMoving()
    {
    }

    /// <summary>Places the content by fractions, without any event.</summary>
    [Shell]
    public void SetDragAmount(float x, float y)
    {
    }

    /// <summary>The four world-space corners of the content.</summary>
    [Shell]
    public virtual void GetContentBounds(out Vector3 topLeft, out Vector3 topRight, out Vector3 bottomRight, out Vector3 bottomLeft) =>
        topLeft = topRight = bottomRight = bottomLeft = default;

    /// <summary>
    /// Three bools stand in a row, and mixing them up compiles. The setters are public, so a
    /// listener can change what a later one reads from the same object.
    /// </summary>
    public class DraggableContentMovedArgs(IEventDispatcher? target, Vector2 offset, bool userInput, bool bubbles, bool cancelable)
        : EventArgs(target, bubbles, cancelable)
    {
        public bool UserInput { get; set; } = userInput;
        public Vector2 Offset { get; set; } = offset;
    }
}
