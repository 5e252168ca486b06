using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.ChestInfo;

namespace Gloamcraft.Server;

/// <summary>Starts the timer of a closed chest. Only one chest can open at a time.</summary>
internal sealed class StartOpeningChest()
    : PlayerOperation<StartOpeningChestRequest, StartOpeningChestResponse>(Handlers.StartOpeningChest)
{
    protected override StartOpeningChestResponse Answer(StartOpeningChestRequest request, Player player, Transaction transaction)
    {
        var chests = ChestSlots.Of(player);
        var isBusy =
            chests.Exists(other => other.state == ChestState.OpeningChest && other.openingAt > player.Now + UnixTime.ClockLeeway);
        if (isBusy || ChestSlots.Find(player, request.slot, request.chestType) is not { state: ChestState.ClosedChest } chest)
        {
            var refusal = new StartOpeningChestResponse();
            refusal.chests.AddRange(chests);
            return transaction.Refuse(refusal);
        }
        chest.state = ChestState.OpeningChest;
        chest.openingAt = player.Now + (long)transaction.Mechanics.OpeningDuration(chest.type, player.IsVip).TotalMilliseconds;
        var told = (ChestInfo)transaction.Server.Codec.DeepClone(chest);
        told.openingAt -= transaction.Mechanics.OpeningMargin(chest.type);
        return new StartOpeningChestResponse { status = SimpleStatus.Success, newChestInfo = told };
    }
}
