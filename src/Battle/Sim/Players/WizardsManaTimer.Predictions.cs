namespace Gloamcraft.Battle;

/// <summary>
/// Predicts when a certain amount of mana will be available. The mix of float and fixed-point operations must not change,
/// because casts are scheduled with the results.
/// </summary>
public sealed partial class WizardsManaTimer
{
    /// <summary>The time in seconds until there is enough mana for a card.</summary>
    public NFloat TimeUntilMana(CardInfo card)
    {
        var cost = card.DisplayedManaCost;
        var current = Wizard.ManaForCard(card) + Progress;
        var untilCap = TimeUntilManaCap(cost);
        if (untilCap <= 0)
            return TimeUntilManaNoCap(cost, current);
        var phase = Settings.GetManaSettings(cost);
        // ManaPerSecond holds the seconds for one mana, so both divisions should be multiplications. They must stay: every client
        // and the server compute this prediction, and their battles would differ.
        NFloat afterCap = untilCap + 1 / phase.ManaPerSecond;
        return MathNFloat.Max(afterCap, MathNFloat.Max(NFloat.Zero, (cost - current) / phase.ManaPerSecondNFloat));
    }

    public float TimeUntilManaCap(int target) => TimeUntilManaCap(target, maxMana, (float)manaCapTimer);

    public float TimeUntilManaCap(int target, int currentCap, float capTimerSeconds)
    {
        var sum = 0f;
        for (var cap = currentCap; cap < target; cap++)
            sum += Settings.GetManaSettings(cap).ManaCapLifetime;
        return sum > 0 ? sum - capTimerSeconds : sum;
    }

    public NFloat TimeUntilManaNoCap(NFloat target, NFloat current) => MathNFloat.Max(NFloat.Zero, (target - current) * Period);

    /// <summary>The mana that will be available after some seconds if no more cards are cast.</summary>
    public float ManaAfter(float seconds) =>
        ManaAfterRecursive(seconds, (float)(AvailableMana + Progress), (float)(maxMana + ManaCapIncrementProgress));

    public float ManaAfterRecursive(float seconds, float currentMana, float currentCap)
    {
        while (true)
        {
            var cap = MathF.Floor(currentCap);
            var phase = Settings.GetManaSettings((int)cap);
            var left = (1 - (currentCap - cap)) * phase.ManaCapLifetime;
            if (seconds <= left)
                return Math.Min(cap, currentMana + seconds / phase.ManaPerSecond);
            currentMana = Math.Min(cap, currentMana + left / phase.ManaPerSecond);
            seconds -= left;
            currentCap = cap + 1;
        }
    }

    /// <summary>
    /// The share of a card's cost that is still missing. 1 means all of it, 0 or less means that there is enough mana.
    /// </summary>
    public float ProgressForCard(CardInfo card)
    {
        float cost = card.DisplayedManaCost;
        if (maxMana >= cost)
            return (cost - (Wizard.ManaForCard(card) + (float)Progress)) / cost;
        var untilCap = TimeUntilManaCap((int)cost);
        var wholeWay = TimeUntilManaCap((int)cost, 2, 0);
        var manaAtCap = ManaAfter(untilCap);
        return (cost - manaAtCap) / cost + untilCap / wholeWay * (manaAtCap / cost);
    }
}

/// <summary>Mana that a player gained at a position on the field.</summary>
public class ManaGainArgs : EventArgs
{
    public readonly CreepOwner Owner;
    public readonly int ManaAmount;
    public readonly NVector2 GainPosition;

    public ManaGainArgs(IEventDispatcher target, int amount, CreepOwner owner, bool bubbles, bool cancelable)
        : this(target, amount, owner, NVector2.zero, bubbles, cancelable)
    {
    }

    public ManaGainArgs(IEventDispatcher target, int amount, CreepOwner owner, NVector2 position, bool bubbles, bool cancelable)
        : base(target, bubbles, cancelable)
    {
        Owner = owner;
        ManaAmount = amount;
        GainPosition = position;
    }
}
