namespace Gloamcraft.Framework;

/// <summary>
/// Animates a gain in three steps: the fill grows, then a strip grows on top of it, then the strip fades out. When the bar is
/// full, it begins again at the start. The animation uses real time, so it continues while the game's time is slow or stopped.
/// </summary>
public class NAnimatedProgressBar : NProgressBar
{
    public const string AdditionComponentName = "Addition";

    [Authored] private NComponent? additionComponent;
    [Authored] private float progressTime = 2f;
    [Authored] private float additionTime = 2f;
    [Authored] private float blendTime = 2f;

    /// <summary>The size of the fill after the first step.</summary>
    private Vector2 progressComponentSize;

    /// <summary>The current value from 0 to 1, without completed rounds.</summary>
    private float currentAdditionValue;

    /// <summary>
    /// Whether the strip begins at the end of the fill. It begins at the start of the bar after the bar was full.
    /// </summary>
    private bool extendProgressComponent;

    /// <summary>The steps that have not ended. Each step begins when the one before it ends.</summary>
    private readonly Queue<Section> sections = new();

    /// <summary>In seconds.</summary>
    public float ProgressTime { get => progressTime; set => progressTime = value; }
    public float AdditionTime { get => additionTime; set => additionTime = value; }
    public float BlendTime { get => blendTime; set => blendTime = value; }

    public bool AnimationInProgress => sections.Count > 0;

    private NComponent? Addition => additionComponent.OrNull();

    /// <param name="startValue">The value at which the fill begins.</param>
    /// <param name="progressValue">How much the fill grows.</param>
    /// <param name="additionValue">How much the strip grows after that.</param>
    /// <param name="startTime">The start in seconds since the program started.</param>
    public void Animate(float startValue, float progressValue, float additionValue, float startTime)
    {
        sections.Clear();
        HideAddition();
        Position = startValue;
        RecordSize();

        var reached = startValue + progressValue;
        var added = reached % 1f;
        var progressEnd = startTime + (progressValue > 0f ? progressTime : 0f);
        var additionEnd = progressEnd + (additionValue > 0f ? additionTime : 0f);
        var blendEnd = additionEnd + (additionValue > 0f ? blendTime : 0f);
        Add(new Section(EasingFunctions.EaseInSine, startValue, reached, startTime, progressEnd, ShowProgress));
        Add(new Section(EasingFunctions.EaseOutSine, added, added + additionValue, progressEnd, additionEnd, ShowAddition));
        if (Addition != null)
            Add(new Section(EasingFunctions.EaseInOutSine, 1f, 0f, additionEnd, blendEnd, Blend));
        ShowSections();
    }

    protected override void EngineUpdate()
    {
        base.EngineUpdate();
        ShowSections();
    }

    protected override void CreateProgressComponents()
    {
        base.CreateProgressComponents();
        additionComponent = CreateProgressComponent(AdditionComponentName);
        additionComponent.Widget!.depth = 1;
        ProgressComponent!.Widget!.depth = 2;
    }

    protected override void UpdateComponents()
    {
        UpdateComponent(ProgressComponent, Position);
        UpdateAdditionComponent();
        ForceResize();
    }

    protected override void OnOrientationChanged()
    {
        if (Addition is { } strip)
            ChangeProgressComponentOrientation(strip);
        base.OnOrientationChanged();
    }

    private void Add(Section section)
    {
        if (section.End > section.Start)
            sections.Enqueue(section);
    }

    private void ShowSections()
    {
        var now = (float)Clock.RealTime;
        while (sections.TryPeek(out var section) && section.Start <= now)
        {
            if (section.End > now)
            {
                var share = section.Easing((now - section.Start) / (section.End - section.Start));
                section.Show(Scalar.Lerp(section.From, section.To, share));
                return;
            }

            sections.Dequeue();
            section.Show(section.To);
        }
    }

    private void ShowProgress(float value)
    {
        Position = value % 1f;
        RecordSize();
    }

    private void ShowAddition(float value)
    {
        if (Addition is { } strip)
            strip.Visible = true;
        extendProgressComponent = value <= 1f;
        currentAdditionValue = value % 1f;
        Position = currentAdditionValue;
        UpdateAdditionComponent();
    }

    private void Blend(float alpha)
    {
        Position = currentAdditionValue;
        if (alpha <= 0f)
            HideAddition();
        else
            Addition!.Alpha = alpha;
    }

    private void HideAddition()
    {
        if (Addition is not { } strip)
            return;
        strip.Visible = false;
        strip.Alpha = 1f;
    }

    private void RecordSize()
    {
        if (ProgressComponent is { } fill)
            progressComponentSize = new Vector2(fill.Width, fill.Height);
    }

    private void UpdateAdditionComponent()
    {
        if (Addition is not { } strip)
            return;
        UpdateComponent(strip, currentAdditionValue);
        if (!extendProgressComponent)
            return;
        var covered = IsHorizontal ? progressComponentSize.x : progressComponentSize.y;
        if (IsHorizontal)
            strip.Width = MathF.Max(0f, strip.Width - covered);
        else
            strip.Height = MathF.Max(0f, strip.Height - covered);
        SetStart(strip, covered);
    }

    private readonly record struct Section(
        Func<float, float> Easing, float From, float To, float Start, float End, Action<float> Show);
}
