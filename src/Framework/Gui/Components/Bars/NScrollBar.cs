namespace Gloamcraft.Framework;

/// <summary>
/// A track with a handle. The handle can be dragged and moved by the mouse wheel, and a press on the track moves it by a page.
/// The base class stores the handle's distance from the start of the track. When the bar is inverted, the logical value runs in
/// the opposite direction.
/// </summary>
public partial class NScrollBar : NBaseBar
{
    public const string ObjectNameText = "Scroll Bar";
    public const string BackgroundObjectNameText = "Background";
    public const string SliderObjectNameText = "Slider";
    public const float StartingWidth = 30f;
    public const float StartingHeight = 50f;
    public const float MaxPosition = 1f;
    public const float ScrollDeltaMultipliers = 10f;

    public static readonly EventType SliderDragFinished = EventManager.CreateEventType("ScrollBarSlider Drag Finished");
    public static readonly EventType SliderDragStarted = EventManager.CreateEventType("ScrollBarSlider Drag Started");
    public static readonly EventType MovedOnPressOrHold = EventManager.CreateEventType("ScrollBar Moved On Press");
    public static readonly EventType SliderPressed = EventManager.CreateEventType("ScrollBarSlider Pressed");
    public static readonly EventType SliderClicked = EventManager.CreateEventType("ScrollBarSlider Clicked");
    public static readonly EventType ScrollBarPressed = EventManager.CreateEventType("ScrollBar Pressed");
    public static readonly EventType ScrollBarClicked = EventManager.CreateEventType("ScrollBar Clicked");

    [Authored] private NComponent? sliderComponent;
    [Authored] private bool clampToSteps = true;
    [Authored] private bool moveStepOnClick = true;
    [Authored] private float sliderSizePercentage = 0.5f;
    [Authored] private float scrollIncrement = 0.03f;
    [Authored] private float pressedIncrement = 0.05f;
    [Authored] private bool scrollRelativeToSliderSize = true;
    [Authored] private float holdIncrement = 0.02f;

    public override float Position
    {
        get => Logical(position);
        set => base.Position = Logical(Scalar.Clamp01(value));
    }

    /// <summary>The length of the handle as a fraction of the track.</summary>
    public float SliderSize
    {
        get => sliderSizePercentage;
        set
        {
            value = Scalar.Clamp01(value);
            if (Scalar.Approximately(value, sliderSizePercentage))
                return;
            sliderSizePercentage = value;
            Reposition();
        }
    }

    /// <summary>How far one notch of the mouse wheel moves the handle. 0 disables the wheel.</summary>
    public float ScrollIncrement
    {
        get => scrollIncrement;
        set
        {
            value = Scalar.Clamp01(value);
            if (Scalar.Approximately(value, scrollIncrement))
                return;
            scrollIncrement = value;
            if (IsScrollingEnabled)
                Subscribe(MouseEvents.OnScroll, OnScroll);
            else
                Unsubscribe(MouseEvents.OnScroll, OnScroll);
        }
    }

    public bool IsScrollingEnabled => !Scalar.Approximately(scrollIncrement, 0f);

    /// <summary>Whether the handle can only stop at steps.</summary>
    public bool ClampToSteps { get => clampToSteps; set => clampToSteps = value; }

    /// <summary>Whether a tap on the handle moves it by one step.</summary>
    public bool MoveStepOnClick { get => moveStepOnClick; set => moveStepOnClick = value; }

    /// <summary>Whether a press on the track moves the handle by its own length.</summary>
    public bool ScrollRelativeToSliderSize { get => scrollRelativeToSliderSize; set => scrollRelativeToSliderSize = value; }
    public float PressedMoveSlider { get => pressedIncrement; set => pressedIncrement = Scalar.Clamp01(value); }
    public float HoldMoveSlider { get => holdIncrement; set => holdIncrement = Scalar.Clamp01(value); }
    public NComponent? SliderComponent => sliderComponent.OrNull();
    public NGroup? SliderParent => SliderComponent?.Parent;
    public float SliderParentSize => SliderParent is { } track ? IsHorizontal ? track.ContentWidth : track.ContentHeight : 0f;
    public float SliderComponentSize => SliderComponent is { } slider ? IsHorizontal ? slider.Width : slider.Height : 0f;
    public bool IsSliderDraggingInProgress => isSliderDraggingInProgress;

    /// <summary>The position at which the handle is drawn.</summary>
    private float HandlePlace => UseSteps && clampToSteps ? (float)currentStep / NumberOfSteps : position;

    private bool IsHorizontal => Orientation == BarOrientation.Horizontal;

    public override void InitSliderSteps(int currentStep, int numberOfSteps)
    {
        base.InitSliderSteps(currentStep, numberOfSteps);
        Reposition();
    }

    /// <summary>Updates the length and the position of the handle.</summary>
    public void Reposition()
    {
        if (SliderComponent is not { } slider)
            return;
        var length = SliderParentSize * sliderSizePercentage;
        if (IsHorizontal)
            slider.Width = length;
        else
            slider.Height = length;
        RepositionSliderComponent(HandlePlace);
    }

    /// <summary>
    /// Moves the handle to a distance from the start of the track. The event for a changed position is always raised at the end.
    /// </summary>
    public virtual void ChangeSliderPosition(float value)
    {
        var step = Scalar.Clamp(FindClosestPoint(value), 0, NumberOfSteps);
        var stepChanged = UseSteps && step != currentStep;
        if (stepChanged)
            currentStep = step;
        if (UseSteps && clampToSteps)
        {
            // The position follows the pointer, but the handle is drawn at the last step until the next one is reached.
            position = value;
            if (stepChanged)
                RepositionSliderComponent(HandlePlace);
        }
        else
        {
            Position = Logical(value);
        }

        if (stepChanged)
            Dispatch(StepChanged, new StepChangedArgs(this, step, isSliderDraggingInProgress));
        Dispatch(BarPositionChanged, new PositionChangedArgs(this, Position));
    }

    /// <summary>Moves the handle by a distance in pixels along the track.</summary>
    public void MoveBar(float delta)
    {
        if (delta == 0f || sliderSizePercentage == 1f)
            return;
        hasSliderMoved = true;
        ChangeSliderPosition(Scalar.Clamp01(HandlePlace + delta / SliderParentSize / (1f - sliderSizePercentage)));
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        Clickable = true;
        sliderComponent = GuiUtil.InstantiateNComponentWithWidget<UISprite>(this, SliderObjectNameText);
        sliderComponent.Clickable = true;
        var sprite = sliderComponent.Sprite!;
        sprite.SpriteType = UIImageWidget.Type.Sliced;
        sprite.fillStrategyIfTooSmall = UIImageWidget.FillStrategyIfTooSmall.LeaveLarger;
        sprite.Color = Color.Red;
        var place = sliderComponent.AddSettings<NLayoutSettings>();
        place.LeftOffset.SetAbsolute(0f);
        place.RightOffset.SetAbsolute(0f);
        place.TopOffset.SetAbsolute(0f);
        var behind = GuiUtil.InstantiateNComponentWithWidget<UISprite>(this, BackgroundObjectNameText);
        behind.Sprite!.SpriteType = UIImageWidget.Type.Sliced;
        behind.IncludeInLayout = false;
        sprite.depth = behind.Sprite.depth + 1;
        Background = behind;
        SetLayout<NAbsoluteLayout>();
        Resize(StartingWidth, StartingHeight);
        Reposition();
    }

    protected override void OnPositionChanged()
    {
        base.OnPositionChanged();
        RepositionSliderComponent(HandlePlace);
    }

    /// <summary>The handle stays where it is, so the logical value changes.</summary>
    protected override void OnInvertChanged()
    {
        base.OnInvertChanged();
        ChangeSliderPosition(position);
    }

    protected override void OnOrientationChanged()
    {
        base.OnOrientationChanged();
        if (SliderComponent?.LayoutSettings is { } place)
        {
            if (IsHorizontal)
                place.RotateCounterClockwise();
            else
                place.RotateClockwise();
        }

        Resize(Height, Width);
        Reposition();
    }

    protected override void WidthChanged()
    {
        base.WidthChanged();
        Reposition();
    }

    protected override void HeightChanged()
    {
        base.HeightChanged();
        Reposition();
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        Reposition();
    }

    private float Logical(float place) => Invert ? 1f - place : place;

    private void RepositionSliderComponent(float value)
    {
        if (SliderComponent is not { } slider)
            return;
        var start = (SliderParentSize - SliderComponentSize) * value;
        if (slider.LayoutSettings is { } place)
        {
            if (IsHorizontal)
                place.LeftOffset.SetAbsolute(start);
            else
                place.TopOffset.SetAbsolute(start);
        }

        SliderParent?.Layout.Resize();
    }

    public class MovedOnPressOrHoldArgs(IEventDispatcher target, int direction) : EventArgs(target, true, true)
    {
        public int Direction { get; set; } = direction < 1 ? -1 : 1;
    }
}
