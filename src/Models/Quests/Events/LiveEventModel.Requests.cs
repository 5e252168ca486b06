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
        if (NeedsToClaimReward && !IsClaimingRewards)
            Claim(Handlers.ClaimLiveEvent, callback);
    }

    /// <summary>The milestone is marked as claimed immediately. If the server refuses, its next state corrects that.</summary>
    /// <param name="rewardCallback">Called with null if the server refuses.</param>
    public void ClaimMilestoneReward(Action<List<Reward>?>? rewardCallback)
    {
        if (IsClaimingRewards)
            return;

        liveEventState.maxClaimedMilestoneReward = Math.Max(CurrentProgress, liveEventState.maxClaimedMilestoneReward);
        Claim(Handlers.ClaimMilestoneReward, rewardCallback);
    }

    public void BuyExtraLife()
    {
        if (CanBuyExtraLife && WalletModel.Instance.CanAfford(ExtraLifePrice, showPopup: false))
            Handlers.BuyLiveEventExtraLife.Ask(new SimpleRequest(), ChangeExtensions.ReportFailure);
    }

    public void DeclineExtraLife() => DeclinedExtraLife = true;

    private void Claim(HandlerDefinition<SimpleRequest, LiveEventClaimResponse> claim, Action<List<Reward>?>? callback)
    {
        IsClaimingRewards = true;
        claim.Commit(new SimpleRequest(), answer => answer.status, answer =>
        {
            IsClaimingRewards = false;
            var rewards = answer.status == SimpleStatus.Success ? answer.rewards : null;
            UserModel.Instance.AwaitReveal(rewards ?? []);
            callback?.Invoke(rewards);
        });
    }
}
