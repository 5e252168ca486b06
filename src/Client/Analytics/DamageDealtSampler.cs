using System.Runtime.CompilerServices;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Adds up damage and healing per pair of source and target, so that a battle's hits are reported as totals.</summary>
public sealed class DamageDealtSampler(BattleTracker tracker)
{
    private readonly Dictionary<long, DamageOrHealingEvent> damageSoFar = [];
    private readonly Dictionary<long, DamageOrHealingEvent> healingSoFar = [];

    /// <summary>Contains damage and healing, in the order of their first hits.</summary>
    private readonly List<DamageOrHealingEvent> allEvents = [];

    public void TrackDamage(Creep target, BaseBattleObject? source, NFloat amount) => TrackEvent(target, source, amount, false);

    public void TrackHeal(Creep target, BaseBattleObject? source, NFloat amount) => TrackEvent(target, source, amount, true);

    /// <summary>Sends all totals and starts again at 0.</summary>
    public void TrackAllEvents()
    {
        foreach (var sum in allEvents)
        {
            try
            {
                if (sum.IsHealing)
                    AnalyticsZlTracker.Healing(sum, tracker);
                else
                    AnalyticsZlTracker.Damage(sum, tracker);
            }
            catch (Exception error)
            {
                NLog.FatalError("A sum of damage or healing could not be reported.", error);
            }
        }
        allEvents.Clear();
        damageSoFar.Clear();
        healingSoFar.Clear();
    }

    private static long Hash(BaseBattleObject source, Creep target) =>
        RuntimeHelpers.GetHashCode(source) * 1051L + RuntimeHelpers.GetHashCode(target);

    private void TrackEvent(Creep target, BaseBattleObject? source, NFloat amount, bool isHealing)
    {
        // Damage without a source belongs to no pair.
        if (source == null)
            return;
        var sums = isHealing ? healingSoFar : damageSoFar;
        var pair = Hash(source, target);
        if (!sums.TryGetValue(pair, out var sum))
            allEvents.Add(sums[pair] = sum = new DamageOrHealingEvent(source, target, isHealing));
        sum.DamageOrHealing += amount;
        sum.BattleTime = tracker.BattleTime;
    }
}
