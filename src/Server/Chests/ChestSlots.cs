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

    /// <summary>Adds a copy of the chest in the lowest free slot, and returns it. Returns null if all slots are full.</summary>
    public static ChestInfo? Add(Player player, ChestInfo chest)
    {
        if (player.Transaction.Mechanics.ChestSettings?.FreeSlot(player.State.chests) is not { } slot)
            return null;
        var added = (ChestInfo)player.Transaction.Server.Codec.DeepClone(chest);
        added.slot = slot;
        player.State.chests.Add(added);
        return added;
    }

    public void Hear(LoggingIn login) => Of(login.Player);
}
