using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Opens a chest and removes it from its slot. If its time is not over, this costs gems.</summary>
internal sealed class OpenChest() : PlayerOperation<OpenChestRequest, OpenChestResponse>(Handlers.OpenChest)
{
    protected override OpenChestResponse Answer(OpenChestRequest request, Player player, Transaction transaction)
    {
        var answer = new OpenChestResponse();
        if (ChestSlots.Find(player, request.slot, request.chestType) is not { } chest
            || request.gemsToSpend < transaction.Mechanics.PriceInGems(chest, player.IsVip, player.Now + UnixTime.ClockLeeway)
            || !player.PayGems(request.gemsToSpend))
        {
            answer.chests.AddRange(player.State.chests);
            return transaction.Refuse(answer);
        }
        player.State.chests.Remove(chest);
        answer.status = SimpleStatus.Success;
        answer.rewards.AddRange(TutorialChests.Open(player, chest.slot) ?? player.OpenChest(chest));
        return answer;
    }
}
