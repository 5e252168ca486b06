using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The requests of a live event. A call that is not possible in the current state is ignored.</summary>
public sealed partial class LiveEventModel
{
    private bool isEntering, isBuyingLife;
    private Action? onEntered;

    /// <param name="onStart">
    /// Called only on success. It replaces that of an earlier call which the server has not answered yet.
    /// </param>
    public void StartEvent(Action? onStart)
    {
        if (!liveEventState.CanEnter(Now) || !WalletModel.Instance.CanAfford(CurrentPrice, showPopup: false))
            return;

        onEntered = onStart;
        if (isEntering)
            return;
        isEntering = true;
        ClearClientState();
        Handlers.EnterLiveEvent.Ask(new SimpleRequest(), answer =>
        {
            isEntering = false;
            if (answer.status == SimpleStatus.Success)
                onEntered?.Invoke();
            else
                Toaster.ToastLocalized(ChangeExtensions.FailureKey);
            onEntered = null;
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

    /// <summary>Does nothing while the server has not answered an earlier call, because it sells only one life.</summary>
    public void BuyExtraLife()
    {
        if (!CanBuyExtraLife || isBuyingLife || !WalletModel.Instance.CanAfford(ExtraLifePrice, showPopup: false))
            return;

        isBuyingLife = true;
        Handlers.BuyLiveEventExtraLife.Ask(new SimpleRequest(), answer =>
        {
            isBuyingLife = false;
            ChangeExtensions.ReportFailure(answer);
        });
    }

    /// <summary>A life that is already being bought can no longer be declined.</summary>
    public void DeclineExtraLife() => DeclinedExtraLife |= !isBuyingLife;

    private void OnClaimed(LiveEventClaimResponse answer, Action<List<Reward>?>? callback)
    {
        IsClaimingRewards = false;
        var rewards = answer.IsSuccess() ? answer.rewards : null;
        UserModel.Instance.AwaitReveal(rewards ?? []);
        callback?.Invoke(rewards);
    }
}
