using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.LiveEventsMilestoneReward;

namespace Gloamcraft.Server;

/// <summary>
/// Derives the live event from the date, without gaps: a classic challenge from Monday to Thursday, and a card event from Friday
/// to Sunday, for each epic card in turn.
/// </summary>
internal static class EventCalendar
{
    private const long ClassicLength = 4 * UnixTime.Day;
    private const string CardSkin = "CardEvent";

    /// <summary>Returns when the event that runs at the given time began.</summary>
    public static long StartAt(long moment)
    {
        var monday = UnixTime.StartOfWeek(moment);
        return moment < monday + ClassicLength ? monday : monday + ClassicLength;
    }

    /// <summary>Returns null if the game has no record for events.</summary>
    public static Protocol.LiveEventSettings? At(long moment, SettingsProvider mechanics)
    {
        if (mechanics.LiveEventSettings?.ToProto(moment) is not { } running)
            return null;

        var monday = UnixTime.StartOfWeek(moment);
        running.startTime = StartAt(moment);
        running.endTime = monday + (running.startTime == monday ? ClassicLength : UnixTime.Week);
        if (running.startTime != monday && Cards.Obtainable(mechanics).FindAll(IsEpic) is { Count: > 0 } epics)
            Feature(running, epics[(int)(monday / UnixTime.Week % epics.Count)].SpellType);
        return running;
    }

    private static bool IsEpic(SpellSettings card) => card.Rarity == CardRarity.Epic;

    /// <summary>
    /// Builds the event around a card: all players can use it during the event, and the last milestone grants it.
    /// </summary>
    private static void Feature(Protocol.LiveEventSettings running, SpellType card)
    {
        running.eventType = LiveEventType.CardEvent;
        running.specialCardSpellType = (int)card;
        running.eventName = card.ToString().Split('_')[^1] + "Challenge";
        running.eventSkin = CardSkin;
        if (running.milestoneRewards is [.., var last])
        {
            last.rewardType = MilestoneRewardType.SpecificCard;
            last.specificSpell = (int)card;
        }
    }
}
