using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The chest that is filled by victories. After a claim there is a cooldown of some hours.</summary>
public class VictoryChestModel : BaseWizardModel<VictoryChestModel>
{
    /// <summary>Its arguments are <see cref="RewardsEventArgs"/>.</summary>
    public static readonly EventType ClaimedVictoryChest = EventManager.CreateEventType();
    public static readonly EventType ClaimVictoryChestFailed = EventManager.CreateEventType();

    public ServerTime CooldownEndTime { get; private set; }
    public int VictoryPoints { get; private set; }
    public bool IsClaiming { get; private set; }

    public Battle.ChestSettings ChestSettings => Game.Settings.ChestSettings!;
    public ChestContentSettings VictoryChestContentSettings => ChestType.VictoryChest.Settings()!;
    public TimeSpan RemainingTime => TimeUntil(CooldownEndTime);
    public TimeSpan RemainingTimeSyncFree => TimeOnDeviceUntil(CooldownEndTime);
    public bool IsInWaitingCooldown => RemainingTime > TimeSpan.Zero;
    public bool IsFull => VictoryPoints >= ChestSettings.VictoryPointsNeeded;
    public bool CanClaim => IsLoggedIn && !IsClaiming && RemainingTime < TimeSpan.Zero && IsFull;
    public bool CanAddVictoryPoints => ChestSettings.TakesVictoryPoints(VictoryPoints, IsInWaitingCooldown);

    public override void Initialize(WizardLoginResponse response) =>
        SetState(response.victoryChestPoints, response.victoryChestCooldownEndTime);

    public override void Clear()
    {
        base.Clear();
        IsClaiming = false;
        VictoryPoints = 0;
    }

    public void SetState(int points, ServerTime cooldownEnd)
    {
        VictoryPoints = points;
        CooldownEndTime = cooldownEnd;
        DispatchModelUpdated();
    }

    public void AddVictoryPoints(int amount)
    {
        if (CanAddVictoryPoints)
            SetState(VictoryPoints + amount, CooldownEndTime);
    }

    /// <summary>The cooldown starts immediately, and is put back if the server refuses.</summary>
    public void ClaimVictoryChest()
    {
        if (!CanClaim)
            throw new InvalidOperationException("Tried to claim victory chest but it is not claimable!");
        IsClaiming = true;
        var formerEnd = CooldownEndTime;
        CooldownEndTime = (long)Game.Clock.CurrentTime + ChestSettings.VictoryChestCooldown;
        Handlers.ClaimVictoryChest.Commit(new ClaimVictoryChestRequest(), putBack: () => CooldownEndTime = formerEnd, OnClaimed);
    }

    public void ReduceTimer(long milliseconds) => CooldownEndTime = (long)CooldownEndTime - milliseconds;

    private void OnClaimed(ClaimVictoryChestResponse answer)
    {
        IsClaiming = false;
        if (answer.status != SimpleStatus.Success)
        {
            Dispatch(ClaimVictoryChestFailed);
            return;
        }
        VictoryPoints = answer.victoryPoints;
        CooldownEndTime = answer.cooldownEndTime;
        UserModel.Instance.AwaitReveal(answer.rewards);
        Dispatch(ClaimedVictoryChest, new RewardsEventArgs(this, answer.rewards));
    }
}
