using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.ChestInfo;

namespace Gloamcraft.Models;

/// <summary>The chests in the player's slots. A chest is closed when won, then opening, and finally ready.</summary>
public partial class ChestModel : BaseWizardModel<ChestModel>
{
    /// <summary>Its arguments are a <see cref="ChestStateChangedEvent"/>.</summary>
    public static readonly EventType ChestFinishedOpening = EventManager.CreateEventType();

    private List<ChestInfo> chests = [];

    /// <summary>True if the player has been warned since the login.</summary>
    public bool ChestSlotFullNotificationShown { get; set; }

    /// <summary>The slot of a new chest whose arrival has not been shown yet, or -1.</summary>
    public int NewChestAddedToSlot { get; set; } = -1;

    public Battle.ChestSettings ChestSettings => Game.Settings.ChestSettings!;
    public int NumberOfChests => chests.Count;
    public bool InventoryContainChest => chests.Count > 0;
    public bool ChestStockFull => chests.Count >= Game.Settings.ChestSettings?.ChestSlots;
    public bool HasAnyReadyChest => chests.Exists(CanOpenChest);
    public ChestInfo? OpeningChest => chests.Find(chest => chest.state == ChestState.OpeningChest);

    /// <summary>Has one entry per slot. An empty slot is null.</summary>
    public List<ChestInfo?> BattleChestsInStock => [.. Enumerable.Range(0, ChestSettings.ChestSlots).Select(GetSlot)];

    public override void Initialize(WizardLoginResponse response)
    {
        NewChestAddedToSlot = -1;
        TakeOver(response.chests);
    }

    public override void Clear()
    {
        base.Clear();
        chests = [];
        isClaimingChest = isStartingTimer = ChestSlotFullNotificationShown = false;
    }

    public override void OnBattleEnded(BattleEndArgs args)
    {
        if (args.Chest is { } chest)
            AddBattleChest(chest, UserModel.Instance.ArenaLevel);
    }

    public ChestInfo? GetSlot(int index) => chests.Find(chest => chest.slot == index);

    /// <summary>Returns 0 if there is no free slot.</summary>
    public int GetFreeSlotIndex() => ChestSettings.FreeSlot(chests) ?? 0;

    public bool CanOpenChest(ChestInfo? chest) => chest is { state: ChestState.ReadyChest };

    public TimeSpan GetOpeningDuration(ChestInfo chest) => Game.Settings.OpeningDuration(chest.type, VipModel.Instance.IsVip);

    /// <summary>
    /// The remaining opening time. Negative when it is over, and the whole duration for a chest that is not opening.
    /// </summary>
    public TimeSpan GetOpeningAtTime(ChestInfo chest) =>
        Game.Settings.TimeLeft(chest, VipModel.Instance.IsVip, Game.Clock.CurrentTime);

    public int CalculatePriceInGems(ChestInfo chest) =>
        Game.Settings.PriceInGems(chest, VipModel.Instance.IsVip, Game.Clock.CurrentTime);

    public bool CanAfford(ChestInfo chest, out int gems, bool showPopup)
    {
        gems = CalculatePriceInGems(chest);
        return WalletModel.Instance.HardCurrency.CanAfford(gems, showPopup);
    }

    /// <summary>If there is no free slot, the chest is lost.</summary>
    public void AddBattleChest(ChestInfo chest, int level)
    {
        if (ChestStockFull)
            return;
        chest.state = Game.Settings.StateWhenWon(chest.type);
        AddChest(chest, level, GetFreeSlotIndex());
    }

    public void AddChest(ChestInfo chest, int level, int slot)
    {
        chests.Add(new ChestInfo
        {
            slot = slot,
            level = Math.Max(level, 1),
            type = chest.type,
            state = chest.state,
            minimumEpics = chest.minimumEpics,
            minimumRares = chest.minimumRares,
            cardCount = chest.cardCount,
            minGold = chest.minGold,
            maxGold = chest.maxGold,
        });
        NewChestAddedToSlot = slot;
        DispatchModelUpdated();
    }

    /// <summary>Replaces all current chests.</summary>
    public void AddNewChests(IEnumerable<ChestInfo> newChests) => chests = [.. newChests];

    public void EmptyChestLost(int slot)
    {
        if (GetSlot(slot) is { } chest && chests.Remove(chest))
            DispatchModelUpdated();
    }

    public void ChangeChestToReady(ChestInfo chest)
    {
        chest.state = ChestState.ReadyChest;
        Dispatch(ChestFinishedOpening, new ChestStateChangedEvent(this, chest));
    }

    /// <summary>For testing only. The server is not informed.</summary>
    public void GiveMeFreeChest(ChestType type)
    {
        if (ChestStockFull)
            return;
        var state = type == ChestType.WoodenChest ? ChestState.ReadyChest : ChestState.ClosedChest;
        var arena = UserModel.Instance.ArenaLevel;
        AddChest(ChestUtil.CreateChestInfo(type, arena, state), arena, GetFreeSlotIndex());
    }

    /// <summary>For testing only. The server is not informed.</summary>
    public void ReduceOpeningChestTimer(float minutes)
    {
        if (OpeningChest is not { } chest)
            return;
        chest.openingAt -= (long)(minutes * TimeUtils.MilisecondsInMinute);
        if (GetOpeningAtTime(chest) <= TimeSpan.Zero)
            ChangeChestToReady(chest);
    }

    /// <summary>An empty list may belong to a refusal, so it does not mean that the slots are empty.</summary>
    private void TakeOver(List<ChestInfo> serversChests)
    {
        if (serversChests.Count > 0)
            AddNewChests(serversChests);
    }

    public class ChestStateChangedEvent(IEventDispatcher target, ChestInfo chest) : EventArgs(target, true, true)
    {
        public ChestInfo Chest => chest;
    }
}
