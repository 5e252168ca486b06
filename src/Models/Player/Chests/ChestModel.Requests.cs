using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.ChestInfo;

namespace Gloamcraft.Models;

public partial class ChestModel
{
    /// <summary>Raised when the opening timer has started, with a <see cref="ChestStateChangedEvent"/>.</summary>
    public static readonly EventType OpeningChestSuccess = EventManager.CreateEventType();
    public static readonly EventType OpeningChestFailed = EventManager.CreateEventType();

    /// <summary>Its arguments are <see cref="RewardsEventArgs"/>.</summary>
    public static readonly EventType OpenChestStarted = EventManager.CreateEventType();
    public static readonly EventType OpenChestFailed = EventManager.CreateEventType();

    private bool isClaimingChest, isStartingTimer;

    public bool CanOpenBattleOrb => InventoryContainChest && !isClaimingChest;

    /// <summary>
    /// Asks the server to start the opening timer of a closed chest. Does nothing while it has not answered an earlier request,
    /// because it allows only one timer at a time.
    /// </summary>
    public void StartOpeningChest(ChestInfo chest)
    {
        if (chest.state != ChestState.ClosedChest || isStartingTimer)
            return;
        isStartingTimer = true;
        var request = new StartOpeningChestRequest { chestType = chest.type, slot = chest.slot };
        Handlers.StartOpeningChest.Ask(request, answer =>
        {
            isStartingTimer = false;
            if (answer is { status: SimpleStatus.Success, newChestInfo: { } started } && GetSlot(started.slot) is { } held)
            {
                held.openingAt = started.openingAt + Game.Settings.OpeningMargin(held.type);
                held.state = held.type == ChestType.WoodenChest ? ChestState.OpeningChest : started.state;
                Dispatch(OpeningChestSuccess, new ChestStateChangedEvent(this, held));
            }
            else
            {
                TakeOver(answer.chests);
                Toaster.ToastLocalized("opening_chest_failed_message");
                Dispatch(OpeningChestFailed);
            }
            DispatchModelUpdated();
            AnalyticsZlTracker.StartOpeningChest(request.slot, answer.status);
        });
    }

    /// <summary>Opens the chest immediately. This costs gems if it is not ready.</summary>
    public void OpenChest(ChestInfo chest)
    {
        if (!CanAfford(chest, out var gems, false))
            throw new InvalidOperationException("Not enough resources to buy chest");
        if (gems > 0)
            WalletModel.Instance.HardCurrency.Reserve(gems);
        var request = new OpenChestRequest { chestType = chest.type, gemsToSpend = gems, slot = chest.slot };
        Handlers.OpenChest.Ask(request, answer => OnChestOpened(request, answer));
        isClaimingChest = true;
    }

    private void OnChestOpened(OpenChestRequest request, OpenChestResponse answer)
    {
        var isOpen = answer.status == SimpleStatus.Success;
        if (isOpen)
            EmptyChestLost(request.slot);
        else
            TakeOver(answer.chests);
        DispatchModelUpdated();
        if (!isOpen)
            Dispatch(OpenChestFailed);
        isClaimingChest = false;
        if (request.gemsToSpend > 0)
            WalletModel.Instance.HardCurrency.RemoveFromReservation(request.gemsToSpend);
        if (isOpen)
        {
            UserModel.Instance.AwaitReveal(answer.rewards);
            Dispatch(OpenChestStarted, new RewardsEventArgs(this, answer.rewards));
        }
        AnalyticsZlTracker.ClaimChest(request.slot, answer.status);
    }
}
