using System.Collections;
using System.Linq;

namespace Gloamcraft.Client;

/// <summary>The progress bar with one segment per win, and bubbles above the segments that reach a milestone.</summary>
public sealed class LiveEventProgressGroup : NGroup
{
    [Authored(Required = true)] public NGroup BarGroup;
    [Authored(Required = true)] public LiveEventMilestoneRenderer MilestoneRewardTemplate;

    /// <summary>This template is copied once for each win of the event.</summary>
    [Authored(Required = true)] private LiveEventProgressRenderer segmentTemplate;

    private readonly List<LiveEventProgressRenderer> segments = [];

    public void Refresh(int progress)
    {
        while (segments.Count < LiveEventModel.Instance.MaxProgress)
            segments.Add(BarGroup.InstantiateChild<LiveEventProgressRenderer>(segmentTemplate)!);
        foreach (var (index, segment) in segments.Index())
            segment.Refresh(this, index, progress);
        BarGroup.ForceResize();
    }

    /// <summary>Fills the segment of the win, and waits until its milestone, if any, has been claimed.</summary>
    public IEnumerator AnimateProgressTo(int newLevel)
    {
        if (SegmentOf(newLevel) is { } segment)
            yield return segment.AnimateWin();
    }

    public IEnumerator ReadyClaimAnimation(int newLevel)
    {
        if (SegmentOf(newLevel) is { } segment)
            yield return segment.ReadyToClaimFlow();
    }

    public IEnumerator PreviewMilestoneRewards()
    {
        for (var i = 0; i < segments.Count; i++)
            yield return segments[i].PreviewReward();
    }

    private LiveEventProgressRenderer? SegmentOf(int level)
    {
        var segment = segments.ElementAtOrDefault(level - 1);
        if (segment == null)
            EngineLog.Error($"{level - 1} is out of bounds: {segments.Count}");
        return segment;
    }
}
