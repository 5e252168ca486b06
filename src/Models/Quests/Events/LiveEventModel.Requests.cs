using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The requests of a live event. A call that is not possible in the current state is ignored.</summary>
public sealed partial class LiveEventModel
{
    /// <param name="onStart">Called only on success.</param>
    public void StartEvent(Action? onStart)
    {
        if (!liveEventState.CanEnter(Now) || !WalletModel.Instance.CanAfford(CurrentPrice, showPopup: false))
            return;

        ClearClientState();
        Handlers.EnterLiveEvent.Ask(new SimpleRequest(), answer =>
        {
            if (answer.status == SimpleStatus.Success)
                onStart?.Invoke();
            else
                Toaster.ToastLocalized(ChangeExtensions.FailureKey);
        });
    }

    public bool StartBattle() => CanStartBattle && IBattleModel.Instance.StartLiveEventBattle();

    /// <param name="callback">Called with null if the server refuses.</param>
    public void ClaimReward(Action<List<Reward>?>? callback)
    {
        if (!NeedsToClaimReward || IsClaimingRewards)
            return;

        IsClaimingRewards = true;
        Handlers.ClaimLiveEvent.Ask(new SimpleRequest(), answer => OnClaimed(answer, callback));
    }

    /// <summary>The milestone is marked as claimed immediately. This is put back if the server refuses.</summary>
    /// <param name="rewardCallback">Called with null if the server refuses.</param>
    public void ClaimMilestoneReward(Action<List<Reward>?>? rewardCallback)
    {
        if (IsClaimingRewards)
            return;

        IsClaimingRewards = true;
        var state = liveEventState;
        var formerlyClaimed = state.maxClaimedMilestoneReward;
        state.maxClaimedMilestoneReward = Math.Max(CurrentProgress, formerlyClaimed);
        Handlers.ClaimMilestoneReward.Commit(new SimpleRequest(), putBack: () =>
        {
            state.maxClaimedMilestoneReward = formerlyClaimed;
            DispatchModelUpdated();
        }, answer => OnClaimed(answer, rewardCallback));
    }

    public void BuyExtraLife()
    {
        if (CanBuyExtraLife && WalletModel.Instance.CanAfford(ExtraLifePrice, showPopup: false))
            Handlers.BuyLiveEventExtraLife.Ask(new SimpleRequest(), ChangeExtensions.ReportFailure);
    }

    public void DeclineExtraLife() => DeclinedExtraLife = true;

    private void OnClaimed(LiveEventClaimResponse answer, Action<List<Reward>?>? callback)
    {
        IsClaimingRewards = false;
        var rewards = answer.IsSuccess() ? answer.rewards : null;
        UserModel.Instance.AwaitReveal(rewards ?? []);
        callback?.Invoke(rewards);
    }
}
