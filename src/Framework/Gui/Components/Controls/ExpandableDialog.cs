/*
 * Holds the state of the dialog and offers animated and instant ways to change it. The animated
 * methods set the state and index, call StartAnimations and then announce the state; the instant
 * ones stop running animations and set visibility, alpha and size directly. SizeOfState derives
 * the background's target from the state and index, so both must be set before anything is
 * resized. The two direction settings decide which edges of the background are fixed and which
 * dimensions change.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Switches between a basic content and several expanded ones, and resizes the background to fit. A change fades the old content
/// out, resizes the background and fades the new content in. If it is interrupted, the next change continues from the current
/// state.
/// </summary>
public partial class ExpandableDialog : NGroup
{
    public enum State
    {
        Shrinked = 0,
        Expanded = 1,
    }

    public enum AnimationHorizontalDirectionType
    {
        None = 0,
        LeftToRight = 1,
        RightToLeft = 2,
    }

    public enum AnimationVerticalDirectionType
    {
        None = 0,
        TopToBottom = 1,
        BottomToTop = 2,
    }

    /// <summary>
    /// Tells that a new state was entered, not that it is fully shown. The next three events mark
    /// the end of the fade-out, of the resizing and of the whole animated transition.
    /// </summary>
    public static readonly EventType DialogStateChanged = EventManager.CreateEventType("DialogStateChanged");
    public static readonly EventType DialogOldContentFadedOut = EventManager.CreateEventType("DialogOldContentFadedOut");
    public static readonly EventType DialogBackgroundResized = EventManager.CreateEventType("DialogBackgroundResized");
    public static readonly EventType DialogStateTransitionEnded = EventManager.CreateEventType("DialogStateTransitionEnded");

    /// <summary>The duration of a complete fade in seconds. The next two fields also apply to a complete change.</summary>
    [Authored] private float fadeOutDuration = 0.2f;
    [Authored] private float backgroundResizingDuration = 0.35f;
    /// <summary>
    /// When true, a change that takes over from an interrupted one spends only the remaining share
    /// of the resizing time.
    /// </summary>
    [Authored] private bool tryToMakeBackgroundResizingDurationShorter = true;
    [Authored] public float FadeInDuration = 0.15f;
    /// <summary>
    /// Used as the target when shrinking, and as the starting size when opening from the basic
    /// content.
    /// </summary>
    [Authored] private DimensionVector2 expandableBackgroundSizeWhenShrinked = new();
    /// <summary>
    /// The state being entered, not what is visible: it already reads Shrinked while the expanded
    /// content is still fading out.
    /// </summary>
    [Authored] private State state;
    [Authored] private AnimationHorizontalDirectionType animationHorizontalDirection;
    [Authored] private AnimationVerticalDirectionType animationVerticalDirection = AnimationVerticalDirectionType.BottomToTop;
    [Authored] private NGroup? basicContent;
    [Authored] private List<NComponent> expandedContents = [];
    /// <summary>
    /// Keeps its value after shrinking, because the transition still uses ExpandedContent to find
    /// the content that is leaving.
    /// </summary>
    [Authored] private int expandedContentIndex;
    [Authored] private NComponent? expandableBackground;
    [Authored] private bool shouldShrinkWhenDisabled = true;

    public bool IsOpen => state == State.Expanded;

    public bool IsAnimationPlaying =>
        fadeOutAnimation is { IsPlaying: true } || resizeAnimation is { IsPlaying: true }
        || fadeInAnimation is { IsPlaying: true };

    public List<NComponent> ExpandedContents => expandedContents;
    public int ExpandedContentIndex => expandedContentIndex;
    /// <summary>
    /// An index past the end gives null, for example 0 with an empty list. There is no check for a
    /// negative index here; the expand methods reject one in CheckIndex.
    /// </summary>
    public NComponent? ExpandedContent =>
        expandedContentIndex < expandedContents.Count ? expandedContents[expandedContentIndex] : null;
    public NGroup? BasicContent => basicContent.OrNull();
    public NComponent? ExpandableBackground => expandableBackground.OrNull();
    public float FadeOutDuration => fadeOutDuration;
    public float BackgroundResizingDuration { get => backgroundResizingDuration; set => backgroundResizingDuration = value; }
    public bool ShouldShrinkWhenDisabled { get => shouldShrinkWhenDisabled; set => shouldShrinkWhenDisabled = value; }
    public Func<float, float> ResizeEasingFunction { get; set; } = EasingFunctions.EaseInSine;

    public AnimationHorizontalDirectionType AnimationHorizontalDirection
    {
        get => animationHorizontalDirection;
        set
        {
            if (value == animationHorizontalDirection)
                return;
            animationHorizontalDirection = value;
            InitializeBackgroundWidth();
        }
    }

    public AnimationVerticalDirectionType AnimationVerticalDirection
    {
        get => animationVerticalDirection;
        set
        {
            if (value == animationVerticalDirection)
                return;
            animationVerticalDirection = value;
            InitializeBackgroundHeight();
        }
    }

    /// <summary>
    /// A dimension without a direction is left out of the resizing, both animated and instant.
    /// </summary>
    private bool ResizesWidth => animationHorizontalDirection != AnimationHorizontalDirectionType.None;
    private bool ResizesHeight => animationVerticalDirection != AnimationVerticalDirectionType.None;

    /// <summary>The size that the background needs for the current state.</summary>
    private Vector2 SizeOfState =>
        IsOpen && ExpandedContent is { } content
            ? new Vector2(content.Width, content.Height)
            : expandableBackgroundSizeWhenShrinked.Vector2;

    public void ExpandDialog(bool animate, int expandedContentIndex)
    {
        if (animate)
            ExpandDialog(expandedContentIndex);
        else
            ExpandDialogInstantly(expandedContentIndex);
    }

    public void ShrinkDialog(bool animate)
    {
        if (animate)
            ShrinkDialog();
        else
            ShrinkDialogInstantly();
    }

    public virtual void ExpandDialog(int expandedContentIndex)
    {
        // The index is checked before anything changes, so an exception leaves the dialog as it
        // was. Asking for the content that is already open does nothing, without sound or event.
        CheckIndex(expandedContentIndex);
        if (IsOpen && expandedContentIndex == this.expandedContentIndex)
            return;
        GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.BlackSlideUpSound);
        // Must be read before the index changes, since ExpandedContent follows the index. It is
        // null when the dialog opens from the basic content.
        var previous = IsOpen ? ExpandedContent : null;
        state = State.Expanded;
        this.expandedContentIndex = expandedContentIndex;
        StartAnimations(previous);
        AnnounceState();
    }

    public virtual void ShrinkDialog()
    {
        // Also ignores a call while the dialog is already shrinking, so that the running
        // transition is not restarted.
        if (!IsOpen)
            return;
        GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.BlackSlideDownSound);
        state = State.Shrinked;
        // No previous content is passed, because StartAnimations takes ExpandedContent as the one
        // that leaves.
        StartAnimations(null);
        AnnounceState();
    }

    /// <summary>
    /// Does its work even when the state is already Shrinked, so it can cut a running shrink short.
    /// The event is sent only if the dialog was open.
    /// </summary>
    public virtual void ShrinkDialogInstantly()
    {
        var wasOpen = IsOpen;
        StopAnimations();
        state = State.Shrinked;
        expandedContents.ForEach(content => Show(content, false));
        ShowBackground(false);
        Show(BasicContent, true);
        if (wasOpen)
            AnnounceState();
    }

    public virtual void ExpandDialogInstantly(int expandedContentIndex)
    {
        CheckIndex(expandedContentIndex);
        var wasOpen = IsOpen;
        StopAnimations();
        state = State.Expanded;
        this.expandedContentIndex = expandedContentIndex;
        // Hides the whole list, including the content to be opened, so the selected one has to be
        // shown after this.
        expandedContents.ForEach(content => Show(content, false));
        Show(ExpandedContent, true);
        ShowBackground(true);
        Show(BasicContent, false);
        if (!wasOpen)
            AnnounceState();
    }

    /// <summary>
    /// Called on every step of a resize and after instant changes, so an override should be cheap.
    /// By default the parent lays out its children again.
    /// </summary>
    protected virtual void OnBackgroundWidthChanged() => expandableBackground.OrNull()?.Parent?.ForceResize();

    protected virtual void OnBackgroundHeightChanged() => expandableBackground.OrNull()?.Parent?.ForceResize();

    protected override void OnStart()
    {
        base.OnStart();
        // Authored directions do not pass through the property setters, so their edges and the
        // initial size are applied here.
        InitializeBackgroundWidth();
        InitializeBackgroundHeight();
    }

    protected override void OnGlobalEnabledChanged()
    {
        base.OnGlobalEnabledChanged();
        // Uses the animated form, which returns at once when the dialog is not open.
        if (!GlobalIsEnabled && shouldShrinkWhenDisabled)
            ShrinkDialog();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        StopAnimations();
    }

    /// <summary>
    /// Skips a null or destroyed content. The alpha is set along with the visibility, because
    /// animated changes read it to work out how long a fade still has to run: a content hidden here
    /// later fades in from 0 over the full time.
    /// </summary>
    private static void Show(NComponent? content, bool shown)
    {
        if (!content.Alive())
            return;
        content.VisibleAndEnabled = shown;
        content.Alpha = shown ? 1f : 0f;
    }

    private void CheckIndex(int index)
    {
        // Valid values run from 0 to Count - 1, so with an empty list any index throws.
        if (index < 0 || index >= expandedContents.Count)
            throw new ArgumentOutOfRangeException(nameof(index), index, "Desired expand content index out of bounds.");
    }

    /// <summary>
    /// The index is sent when shrinking as well, and then names the content that was open last.
    /// </summary>
    private void AnnounceState() =>
        Dispatch(DialogStateChanged, new DialogStateChangedEventArgs(this, state, expandedContentIndex));

    private void ShowBackground(bool shown)
    {
        if (ExpandableBackground is not { } behind)
            return;
        behind.Alpha = shown ? 1f : 0f;
        var size = SizeOfState;
        // An unchanged width is not assigned again, which saves a new layout of the parent. The
        // height below follows the same rule.
        if (ResizesWidth && !MathUtil.Approximately(behind.Width, size.x))
        {
            behind.Width = size.x;
            OnBackgroundWidthChanged();
        }

        if (ResizesHeight && !MathUtil.Approximately(behind.Height, size.y))
        {
            behind.Height = size.y;
            OnBackgroundHeightChanged();
        }
    }

    /// <summary>
    /// The background grows from the edge that the direction specifies. Without a direction it fills the width.
    /// </summary>
    private void InitializeBackgroundWidth()
    {
        // Leaves the size alone during a transition, whose steps set it themselves. A background
        // without layout settings has no offsets to fix and is skipped.
        if (IsAnimationPlaying || ExpandableBackground is not { LayoutSettings: { } place } behind)
            return;
        // LeftToRight fixes the left edge and frees the right one, so the background grows to the
        // right; RightToLeft does the opposite. With None both edges are fixed at 0 and no width
        // is set.
        Anchor(ref place.LeftOffset, animationHorizontalDirection != AnimationHorizontalDirectionType.RightToLeft);
        Anchor(ref place.RightOffset, animationHorizontalDirection != AnimationHorizontalDirectionType.LeftToRight);
        if (ResizesWidth)
            behind.Width = SizeOfState.x;
        OnBackgroundWidthChanged();
    }

    private void InitializeBackgroundHeight()
    {
        if (IsAnimationPlaying || ExpandableBackground is not { LayoutSettings: { } place } behind)
            return;
        // The same scheme for the height: BottomToTop, the default, fixes the bottom edge and lets
        // the background grow upwards, and None fixes both edges.
        Anchor(ref place.TopOffset, animationVerticalDirection != AnimationVerticalDirectionType.BottomToTop);
        Anchor(ref place.BottomOffset, animationVerticalDirection != AnimationVerticalDirectionType.TopToBottom);
        if (ResizesHeight)
            behind.Height = SizeOfState.y;
        OnBackgroundHeightChanged();
    }

    /// <summary>
    /// Takes the offset by reference, so that the change reaches the layout settings themselves. An
    /// inactive offset leaves its edge free to follow the size.
    /// </summary>
    private static void Anchor(ref NLayoutSize offset, bool isAnchored)
    {
        if (isAnchored)
            offset.SetAbsolute(0f);
        else
            offset.SetInactive();
    }

    public class DialogStateChangedEventArgs(IEventDispatcher? target, State newDialogState, int expandendContentIndex)
        : EventArgs(target, true, true)
    {
        public State NewDialogState { get; set; } = newDialogState;
        public int ExpandendContentIndex { get; set; } = expandendContentIndex;
    }
}
