namespace Gloamcraft.Framework;

/// <summary>
/// Shows a part of a strip that consists of three segments: two ends and a middle that stretches. The strip is as wide as the
/// parent, and the segments are the children of a horizontal layout.
/// </summary>
public class NThreeSegmentComponent : NGroup
{
    [Authored] private NComponent? firstSegment;
    [Authored] private NComponent? secondSegment;
    [Authored] private NComponent? thirdSegment;

    public NComponent? FirstSegment => firstSegment;
    public NComponent? SecondSegment => secondSegment;
    public NComponent? ThirdSegment => thirdSegment;

    protected override void SizeChanged()
    {
        base.SizeChanged();
        UpdateSegments();
    }

    private void UpdateSegments()
    {
        if (Parent is not { } parent || firstSegment == null || secondSegment == null || thirdSegment == null)
            return;
        var start = X;
        var end = X + Width;
        var strip = parent.Width;
        var first = firstSegment.Width;
        var third = thirdSegment.Width;
        var gap = (Layout as NHorizontalLayout)?.HorizontalGap ?? 0f;
        ContentPaddingLeft = -start;
        ContentPaddingRight = -(strip - end);

        var shown = !Scalar.Approximately(Width, 0f);
        firstSegment.Visible = shown && start <= first;
        secondSegment.Visible = shown && first < end;
        thirdSegment.Visible = shown && third >= strip - end - gap;
        if (secondSegment.LayoutSettings is { } settings)
        {
            settings.LeftOffset.SetAbsolute(start > first ? MathF.Max(start - first, 0f) : 0f);
            settings.RightOffset.SetAbsolute(first <= end ? MathF.Max(strip - third - end - gap, 0f) : 0f);
        }

        Layout.Resize();
    }
}
