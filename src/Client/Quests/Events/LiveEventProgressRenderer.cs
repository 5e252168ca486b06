/*
 * Shows one win as a cell of the progress bar and drives the milestone bubble above it. The
 * progress group calls Refresh with the cell's index and the displayed wins, which sets the fill,
 * the number and the bubble's data. Its coroutines later pick cells and wait for their win, claim
 * or preview animation; without a milestone the bubble's part is skipped.
 */
using System.Collections;

namespace Gloamcraft.Client;

/// <summary>One win on the progress bar.</summary>
public sealed class LiveEventProgressRenderer : LiveEventRendererBase
{
    private const float FlareSeconds = 0.3f, FlareScale = 2.5f, SecondsBetweenPreviews = 0.07f;

    [Authored(Required = true)] public NComponent Fill;

    private LiveEventMilestoneRenderer? milestoneRewardRenderer;

    /// <summary>A bubble that was created for an earlier event is kept without data and counts as missing.</summary>
    private LiveEventMilestoneRenderer? Bubble => milestoneRewardRenderer?.Data != null ? milestoneRewardRenderer : null;

    public void Refresh(LiveEventProgressGroup progressGroup, int index, int currentProgress)
    {
        Index = index;
        // The group adds cells but removes none, so after an event with more wins the surplus
        // cells are hidden here.
        VisibleAndIncludeInLayout = index < Model.MaxProgress;
        Fill.Visible = index < currentProgress;
        MainLabel?.Label!.Text = (index + 1).ToStringLookup();

        var milestone = Model.MilestoneRewardFor(index + 1);
        if (milestone != null && milestoneRewardRenderer == null)
        {
            milestoneRewardRenderer = InstantiateChild<LiveEventMilestoneRenderer>(progressGroup.MilestoneRewardTemplate);
            ForceResize();
        }

        // Null is assigned too, so that a bubble left from an earlier event counts as missing.
        milestoneRewardRenderer?.Data = milestone;
    }

    public IEnumerator AnimateWin()
    {
        AudioSystem.PostEvent(LiveEventAudio.WinGem);
        Fill.Visible = true;
        WizardEffects.MakeCopyAndFadeOut(Fill, FlareSeconds, 0, 0, endScale: FlareScale);
        yield return ReadyToClaimFlow();
    }

    public IEnumerator ReadyToClaimFlow()
    {
        if (Bubble is { } bubble)
            yield return bubble.ReadyToClaimFlow();
    }

    public IEnumerator PreviewReward()
    {
        if (Bubble is not { } bubble)
            yield break;

        bubble.PreviewExpand();
        yield return new WaitForSeconds(SecondsBetweenPreviews);
    }
}
