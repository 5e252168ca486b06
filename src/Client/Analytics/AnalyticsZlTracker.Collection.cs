using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public abstract partial class AnalyticsZlTracker
{
    public static void CardInDeckSwapped(SpellDefinition swappedInSpell) =>
        TrackGameEvent(7004, Name("swappedInSpell", swappedInSpell.SpellType));

    public static void ClaimFreeGift(SimpleStatus status) => TrackGameEvent(7012, Name("status", status));

    public static void ClaimChest(int slot, SimpleStatus status) =>
        TrackGameEvent(7013, Number("slot", slot), Name("status", status));

    public static void StartOpeningChest(int slot, SimpleStatus status) =>
        TrackGameEvent(7014, Number("slot", slot), Name("status", status));
}
