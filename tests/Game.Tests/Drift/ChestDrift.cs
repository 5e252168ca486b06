using System.Linq;
using static Gloamcraft.Protocol.ChestInfo;

namespace Gloamcraft.Game.Tests;

/// <summary>Actions for the chest slots, the free gift and the victory chest.</summary>
internal sealed class ChestDrift : DriftArea
{
    private static ChestModel Chests => ChestModel.Instance;
    private static FreeGiftModel Gift => FreeGiftModel.Instance;
    private static VictoryChestModel Victories => VictoryChestModel.Instance;

    [DriftAction(4)]
    public bool StartChest()
    {
        Ripen();
        if (Chests.OpeningChest != null || OneOf(Chests.BattleChestsInStock) is not { state: ChestState.ClosedChest } chest)
            return false;
        Run.Await<EventArgs>(Chests, ChestModel.OpeningChestSuccess, () => Chests.StartOpeningChest(chest));
        return true;
    }

    [DriftAction(6)]
    public bool OpenReadyChest()
    {
        Ripen();
        return Open(Chests.BattleChestsInStock.Find(Chests.CanOpenChest));
    }

    [DriftAction]
    public bool OpenChestForGems() => Open(OneOf(Chests.BattleChestsInStock.Where(chest => !Chests.CanOpenChest(chest))));

    [DriftAction(3)]
    public bool ClaimGift()
    {
        if (!Gift.CanClaim)
            return false;
        Run.Collect(Gift, FreeGiftModel.ClaimedFreeGift, Gift.ClaimFreeGift);
        return true;
    }

    [DriftAction]
    public bool ClaimVictoryChest()
    {
        if (!Victories.CanClaim)
            return false;
        Run.Collect(Victories, VictoryChestModel.ClaimedVictoryChest, Victories.ClaimVictoryChest);
        return true;
    }

    /// <summary>Marks a chest as ready when its timer ends, as the row of slots does.</summary>
    private static void Ripen()
    {
        if (Chests.OpeningChest is { } chest && Chests.GetOpeningAtTime(chest) <= TimeSpan.Zero)
            Chests.ChangeChestToReady(chest);
    }

    private bool Open(Protocol.ChestInfo? chest)
    {
        if (chest == null || !Chests.CanAfford(chest, out _, false))
            return false;
        Run.Collect(Chests, ChestModel.OpenChestStarted, () => Chests.OpenChest(chest));
        return true;
    }
}
