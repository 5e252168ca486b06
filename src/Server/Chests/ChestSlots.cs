using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.ChestInfo;

namespace Gloamcraft.Server;

/// <summary>The chests in a player's slots. The stored end of a wait includes the margin that the client adds.</summary>
[StoredAs("ChestSlots")]
internal sealed class ChestSlots : Feature, IListener<LoggingIn>
{
    /// <summary>Returns the player's chests, after marking those as ready whose time is over.</summary>
    public static List<ChestInfo> Of(Player player)
    {
        foreach (var chest in player.State.chests)
        {
            if (chest.state == ChestState.OpeningChest && chest.openingAt <= player.Now)
                chest.state = ChestState.ReadyChest;
        }
        return player.State.chests;
    }

    public static ChestInfo? Find(Player player, int slot, ChestType type) =>
        Of(player).Find(chest => chest.slot == slot && chest.type == type);

    /// <summary>Returns the lowest free slot, or null if all slots are full.</summary>
    public static int? LowestFree(Player player) =>
        player.Transaction.Mechanics.ChestSettings?.FreeSlot(player.State.chests);

    /// <summary>
    /// Adds a copy of the chest in its slot, or in the lowest free one if that slot is taken or undefined. Returns null if all
    /// slots are full.
    /// </summary>
    public static ChestInfo? Add(Player player, ChestInfo chest)
    {
        if (LowestFree(player) is not { } slot)
            return null;
        if (chest.slot >= 0 && !player.State.chests.Exists(other => other.slot == chest.slot))
            slot = chest.slot;
        var added = (ChestInfo)player.Transaction.Server.Codec.DeepClone(chest);
        added.slot = slot;
        player.State.chests.Add(added);
        return added;
    }

    public void Handle(LoggingIn login) => Of(login.Player);
}
