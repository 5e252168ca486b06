using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>What cannot be done now is dropped in silence.</summary>
public sealed partial class LiveEventModel
{
    /// <param name="onStart">Called on success only.</param>
    public void StartEvent(Action? onStart)
    {
        if (!liveEventState.CanEnter(Now) || !WalletModel.Instance.CanAfford(CurrentPrice, showPopup: false))
            return;

        ClearClientState();
        Handlers.EnterLiveEvent.Ask(new SimpleRequest(), answer =>
        {
            if (answer.status == SimpleStatus.Success)
                onStart?.Invoke();
        });
    }

    public bool StartBattle() => CanStartBattle && IBattleModel.Instance.StartLiveEventBattle();

    /// <param name="callback">Gets no list when the server refuses.</param>
    public void ClaimReward(Action<List<Reward>?>? callback)
    {
        if (NeedsToClaimReward && !IsClaimingRewards)
            Claim(Handlers.ClaimLiveEvent, callback);
    }

    /// <summary>The milestone counts as claimed at once. Should the server refuse, its next state says otherwise.</summary>
    /// <param name="rewardCallback">Gets no list when the server refuses.</param>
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
            Handlers.BuyLiveEventExtraLife.Ask(new SimpleRequest());
    }

    public void DeclineExtraLife() => DeclinedExtraLife = true;

    private void Claim(HandlerDefinition<SimpleRequest, LiveEventClaimResponse> claim, Action<List<Reward>?>? callback)
    {
        IsClaimingRewards = true;
        claim.Ask(new SimpleRequest(), answer =>
        {
            IsClaimingRewards = false;
            var rewards = answer.status == SimpleStatus.Success ? answer.rewards : null;
            UserModel.Instance.AwaitReveal(rewards ?? []);
            callback?.Invoke(rewards);
        });
    }
}
