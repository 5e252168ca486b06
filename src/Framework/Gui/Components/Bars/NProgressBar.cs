namespace Gloamcraft.Framework;

/// <summary>
/// Shows a value as a fill over a background. The fill begins at the left or at the top, or at the opposite end when the bar is
/// inverted.
/// </summary>
public class NProgressBar : NBaseBar
{
    public const string BackgroundSpriteName = "Background";
    public const string ProgressComponentName = "Progress";
    public const string ProgressBarName = "Progress bar";
    public const float InitialWidth = 200f;
    public const float InitialHeight = 30f;
    public const float InitialProgress = 0.5f;

    [Authored] protected NComponent? progressComponent;

    public NComponent? ProgressComponent => progressComponent.OrNull();

    /// <summary>The group that contains the fill. It is as long as the full bar.</summary>
    public NGroup? ProgressComponentParent => ProgressComponent?.Parent;

    private protected bool IsHorizontal => Orientation == BarOrientation.Horizontal;

    /// <summary>Sets the length of a fill and attaches it to the correct end of the bar.</summary>
    public void UpdateComponent(NComponent? component, float progress)
    {
        if (!component.Alive() || component.Parent is not { } holder)
            return;
        if (IsHorizontal)
            component.Width = holder.ContentWidth * progress;
        else
            component.Height = holder.ContentHeight * progress;
        SetStart(component, 0f);
    }

    public NComponent CreateProgressComponent(string name)
    {
        var fill = GuiUtil.InstantiateNComponentWithWidget<UISprite>(this, name);
        var sprite = fill.Sprite!;
        sprite.SpriteType = UIImageWidget.Type.Sliced;
        sprite.fillStrategyIfTooSmall = UIImageWidget.FillStrategyIfTooSmall.Hide;
        sprite.depth = GuiUtil.GetSensibleDepthFor(fill);
        var place = fill.AddSettings<NLayoutSettings>();
        place.TopOffset.SetAbsolute(0f);
        place.BottomOffset.SetAbsolute(0f);
        place.LeftOffset.SetAbsolute(0f);
        return fill;
    }

    public void ChangeProgressComponentOrientation(NComponent? component)
    {
        if (component.OrNull()?.LayoutSettings is not { } place)
            throw new InvalidOperationException("ProgressComponent of NProgressBar has to have NLayoutSettings");
        if (IsHorizontal)
            place.RotateCounterClockwise();
        else
            place.RotateClockwise();
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        // No child exists yet whose orientation would have to change.
        orientation = BarOrientation.Horizontal;
        SetLayout<NAbsoluteLayout>();
        CreateProgressComponents();
        var behind = GuiUtil.InstantiateNComponentWithWidget<UISprite>(this, BackgroundSpriteName);
        behind.Sprite!.SpriteType = UIImageWidget.Type.Sliced;
        behind.IncludeInLayout = false;
        Background = behind;
        Resize(InitialWidth, InitialHeight);
        Position = InitialProgress;
    }

    protected virtual void CreateProgressComponents() => progressComponent = CreateProgressComponent(ProgressComponentName);

    protected virtual void UpdateComponents()
    {
        UpdateComponent(ProgressComponent, Position);
        ForceResize();
    }

    protected override void OnStart()
    {
        base.OnStart();
        UpdateComponents();
    }

    protected override void SizeChanged()
    {
        UpdateComponent(ProgressComponent, Position);
        base.SizeChanged();
    }

    protected override void OnPositionChanged()
    {
        base.OnPositionChanged();
        UpdateComponents();
    }

    protected override void OnInvertChanged()
    {
        base.OnInvertChanged();
        UpdateComponents();
    }

    protected override void OnOrientationChanged()
    {
        base.OnOrientationChanged();
        ChangeProgressComponentOrientation(ProgressComponent);
        UpdateComponents();
    }

    /// <summary>Sets the distance between the fill and the end of the bar at which it begins.</summary>
    private protected void SetStart(NComponent component, float offset)
    {
        if (component.LayoutSettings is not { } place)
            return;
        ref var near = ref IsHorizontal ? ref place.LeftOffset : ref place.TopOffset;
        ref var far = ref IsHorizontal ? ref place.RightOffset : ref place.BottomOffset;
        if (Invert)
        {
            near.SetInactive();
            far.SetAbsolute(offset);
        }
        else
        {
            far.SetInactive();
            near.SetAbsolute(offset);
        }
    }
}

/// <summary>A progress bar with a label.</summary>
public class NProgressBarWithLabel : NGroup
{
    [Authored] private NProgressBar? progressBar;

    public NProgressBar? ProgressBar => progressBar.OrNull();

    public string? LabelText
    {
        get => MainLabel?.Label?.Text;
        set
        {
            if (MainLabel?.Label is { } label)
                label.Text = value;
        }
    }
}

/// <summary>Fills another sprite to the same degree as the bar.</summary>
public class ProgressBarProgressSync : Addon<NProgressBar>
{
    [Authored] private UISprite? sprite;

    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(MyComponent, NBaseBar.BarPositionChanged, () =>
        {
            if (sprite.Alive())
                sprite.fillAmount = MyComponent.Progress;
        });
    }
}
