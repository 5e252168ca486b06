using System.Globalization;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public abstract partial class AnalyticsZlTracker
{
    public static void CardInDeckSwapped(SpellDefinition swappedInSpell) =>
        Track(7004, GameEventType, "swappedInSpell", swappedInSpell.SpellType.ToString());

    public static void ClaimFreeGift(SimpleStatus status) => Track(7012, GameEventType, "status", status.ToString());

    public static void ClaimChest(int slot, SimpleStatus status) => TrackChest(7013, slot, status);

    public static void StartOpeningChest(int slot, SimpleStatus status) => TrackChest(7014, slot, status);

    private static void TrackChest(int eventId, int slot, SimpleStatus status) =>
        Track(eventId, GameEventType, "slot", slot.ToString(CultureInfo.InvariantCulture), "status", status.ToString());
}
