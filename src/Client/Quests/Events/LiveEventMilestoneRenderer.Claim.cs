/*
 * Takes a reached milestone from its offer to the claimed reward. ReadyToClaimFlow calls Offer,
 * which sets up the highlight, and then waits until waitingForClaim is cleared. A click starts
 * ClaimRewardFlow, which sends the request in the way that suits the reward's type and waits for
 * the answer. If the reward then counts as claimed, the flag is cleared and the bubble folds;
 * otherwise Offer runs again and the same wait goes on.
 */
using System.Collections;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.LiveEventsMilestoneReward;

namespace Gloamcraft.Client;

/// <summary>Highlights a reached milestone, and claims it with one click.</summary>
public sealed partial class LiveEventMilestoneRenderer
{
    private const string ClaimCallPath = "UIPrefabs/LiveEvents/ClaimCall";
    private const float HighlightAlpha = 0.7f, OfferSeconds = 0.45f, FoldSeconds = 0.25f;

    private HighlightController? highlightController;

    /// <summary>The text below the highlight that tells the player to click to claim the reward.</summary>
    private NComponent? claimCall;

    /// <summary>
    /// The first stays true from the offer until a claim succeeds, even across refusals. The second
    /// is true only while one claim runs, and blocks further clicks.
    /// </summary>
    private bool waitingForClaim, isClaiming;

    private static LiveEventModel Model => LiveEventModel.Instance;

    /// <summary>Ends when the reward has been claimed and shown.</summary>
    public IEnumerator ReadyToClaimFlow()
    {
        if (waitingForClaim || LiveEventUtil.IsClaimed(Reward!))
            yield break;

        Offer();
        while (waitingForClaim)
            yield return null;
    }

    private static IEnumerator UntilGone(Popup popup)
    {
        while (popup.Alive())
            yield return null;
    }

    /// <summary>
    /// This is no iterator itself: the popup opens and the request goes out at the call, and only
    /// the waiting is left to UntilGone. A null answer means that the claim failed.
    /// </summary>
    private static IEnumerator ClaimChestReward(ChestType chest)
    {
        var popup = ClaimChestPopup.Show(ChestUtil.GetTemplatePath(chest), releaseMutex: false, popHeader: true, null);
        Model.ClaimMilestoneReward(rewards =>
        {
            if (rewards != null)
                popup.ShowRewards(rewards);
            else
                popup.ShowFailure();
        });
        return UntilGone(popup);
    }

    private void Offer()
    {
        GuiSettingsZL.Add(this);
        highlightController =
            TutorialHighlightController.Highlight(
                HighlightBounds, HighlightAlpha, TutorialHighlightController.CenterSpriteType.Circle);
        claimCall = TutorialOverlay.Create<NComponent>(ClaimCallPath, TutorialOverlay.Depths.TutorialHand);
        PlaceClaimCall();
        AudioSystem.PostEvent(LiveEventAudio.ShowMilestoneReward);
        waitingForClaim = ClaimVFX.Visible = true;
        ExpandTo(1, OfferSeconds, 0);
    }

    private void OnClick()
    {
        if (!waitingForClaim)
            PreviewExpand();
        else if (!isClaiming && !Model.IsClaimingRewards)
            StartRoutine(ClaimRewardFlow(Reward!));
    }

    /// <summary>
    /// The reward is passed in so that the check at the end concerns the one that was clicked, even
    /// if Data has changed meanwhile.
    /// </summary>
    private IEnumerator ClaimRewardFlow(LiveEventsMilestoneReward reward)
    {
        isClaiming = true;
        AudioSystem.PostEvent(LiveEventAudio.AcceptReward);
        HideHighlight();
        if (reward.rewardType == MilestoneRewardType.Currency)
            ClaimCurrencyReward(reward);
        else if (reward.rewardType == MilestoneRewardType.Chest)
            yield return ClaimChestReward(reward.chestType);
        else if (reward.rewardType is MilestoneRewardType.CardByRarity or MilestoneRewardType.SpecificCard)
            yield return ClaimCardReward();

        // A currency claim returns at once, and a popup may close before the server has answered,
        // so the result can't be read earlier.
        while (Model.IsClaimingRewards)
            yield return null;
        isClaiming = false;
        if (!LiveEventUtil.IsClaimed(reward))
        {
            // The server has refused, so the player can try again.
            Offer();
            yield break;
        }

        // Clearing the flag lets ReadyToClaimFlow end before the checkmark and the folding have
        // finished.
        waitingForClaim = ClaimVFX.Visible = false;
        Checkmark.VisibleAndEnabled = true;
        Checkmark.AddAnimation(
            scale => Checkmark.ScaleFromCenter(scale), Game.GeneralSettings!.BounceInAnimation!,
            () => ExpandTo(0, FoldSeconds, 0));
    }

    private void ClaimCurrencyReward(LiveEventsMilestoneReward reward)
    {
        // Taken at the click, so the currency flies from where the bubble was then, whatever has
        // moved by the time of the answer.
        var centre = PivotPosition(0.5f, 0.5f);
        var scope = new MenuScope().FreezeWallet();
        Model.ClaimMilestoneReward(rewards =>
        {
            // Comes before the null check, so that a refusal unfreezes the wallet too.
            scope.Release();
            if (rewards == null)
            {
                Toaster.ToastLocalized(LiveEventUtil.ClaimFailedKey);
                return;
            }

            // The rewards may include those of earlier milestones that had not been claimed.
            UserModel.Instance.GiveCardRewards(rewards);
            if (reward.currencyType == CurrencyType.Hard)
                FlyingCurrency.ThrowGems(centre, reward.rewardAmount);
            else if (reward.currencyType == CurrencyType.Soft)
                FlyingCurrency.ThrowGold(centre, reward.rewardAmount);
        });
    }

    private IEnumerator ClaimCardReward()
    {
        var scope = new MenuScope().Backdrop().FreezeWallet();
        var reveal = OrbOpeningPopup.CreatePopup(null, PivotPosition(0.5f, 0.5f), null);
        // The reveal popup takes over the scope, so nothing is released here. Disposing of the
        // popup after a refusal also ends the wait in UntilGone.
        scope.HandOverTo(reveal);
        Model.ClaimMilestoneReward(rewards =>
        {
            if (rewards != null)
            {
                reveal.StartAnimations(rewards, "LIVE_EVENT_CARD_CLAIM");
                return;
            }

            reveal.Dispose(animated: false);
            Toaster.ToastLocalized(LiveEventUtil.ClaimFailedKey);
        });
        return UntilGone(reveal);
    }

    private void PlaceHighlight()
    {
        highlightController.OrNull()?.HighlightComponent(HighlightBounds);
        PlaceClaimCall();
    }

    private void PlaceClaimCall()
    {
        if (!claimCall.Alive())
            return;
        var light = HighlightBounds;
        // Centred below the light: with X 100, width 300 and a text 200 wide, the text starts at
        // 150.
        claimCall.MoveTo(light.X + (light.Width - claimCall.Width) / 2, light.Y + light.Height);
    }

    private void HideHighlight()
    {
        // Only the reference is tested, so a controller whose object is already destroyed still
        // reaches Remove. A second call does nothing, which keeps Add and Remove paired.
        if (highlightController is null)
            return;

        TutorialHighlightController.Clear();
        highlightController.OrNull()?.SceneObject.Destroy();
        highlightController = null;
        claimCall.OrNull()?.SceneObject.Destroy();
        claimCall = null;
        GuiSettingsZL.Remove(this);
    }
}
