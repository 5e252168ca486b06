/*
 * Derives the list of cards from the record files and plays each of them in a CardBattle. FaultsOf
 * compares what happened with what the record promises, with a battle in which the card was
 * discarded, and with a second run of the same battle. Another test kills the targets at different
 * moments and expects that no spell remains. The battles without a card are cached for each side
 * and shared by the test cases.
 */
using System.Linq;
using Gloamcraft.Battle;
using GameFiles = Gloamcraft.Platform.Content;

namespace Gloamcraft.Client.Tests;

/// <summary>
/// Plays every card that has a record, at its lowest and highest level, for both sides. New records are included automatically.
/// </summary>
public class EveryCardTests
{
    private const string Folder = "GameMechanics/Spells";

    /// <summary>
    /// These have no effect by themselves. One needs the places for its units, and the other only marks a clone.
    /// </summary>
    private static readonly SpellType[] withoutEffect = [SpellType.Necromancy_02_UndeadArmy, SpellType.Illusion_07_Clone_Effect];

    /// <summary>
    /// Filled by WithoutCard on first use. The discarded card never takes effect, so one battle per
    /// side serves for comparison with every card and level.
    /// </summary>
    private static readonly Dictionary<CreepOwner, List<int>> sightsWithoutCard = new();

    /// <summary>
    /// This must be static, because Cards lists the content before any instance exists.
    /// </summary>
    static EveryCardTests() => ClientProgram.RegisterContent();

    public static TheoryData<SpellType> Cards
    {
        get
        {
            var cards = new TheoryData<SpellType>();
            // Cuts the folder, the slash and the ending from the path:
            // GameMechanics/Spells/MeteorSpellSettings becomes Meteor. A file whose name is no
            // SpellType makes Parse throw, and then the tests have no data.
            foreach (var path in GameFiles.List(Folder))
                cards.Add(Enum.Parse<SpellType>(path[(Folder.Length + 1)..^"SpellSettings".Length], true));
            return cards;
        }
    }

    [Theory]
    [MemberData(nameof(Cards))]
    public void Every_card_has_its_described_effects_and_ends(SpellType card)
    {
        using var log = new LogCapture();
        var faults = new List<string>();
        var steps = SpellTypeUtil.UpgradeTable(card)!;
        LevelInfo[] levels = [new(0, 0, steps), new(steps.MaxLevel, steps.MaxSubLevel(steps.MaxLevel), steps)];
        foreach (var side in new[] { CreepOwner.LeftPlayer, CreepOwner.RightPlayer })
        {
            foreach (var level in levels)
            {
                foreach (var fault in FaultsOf(card, level, side))
                    faults.Add($"{side}, level {level}: {fault}");
            }
        }
        // Errors logged in any of the four battles count as faults. Only three different ones are
        // shown, as a broken card may log the same error in each tick.
        faults.AddRange(log.Errors.Select(error => error.Text).Distinct().Take(3));
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    [Theory]
    [MemberData(nameof(Cards))]
    public void Every_card_ends_if_its_targets_die_early(SpellType card)
    {
        using var log = new LogCapture();
        // The cast takes effect after 21 ticks, so the targets die once before that, once just
        // after it and once a little later.
        foreach (var ticks in new[] { 10, 23, 30 })
        {
            var battle = new CardBattle(card, LevelInfo.NoUpgrades, CreepOwner.LeftPlayer) { TargetsFallAfter = ticks };
            battle.Run(false);
            Assert.Empty(battle.SpellsLeft);
        }
        Assert.Empty(log.Errors.Select(error => error.Text));
    }

    private static IEnumerable<string> FaultsOf(SpellType card, LevelInfo level, CreepOwner side)
    {
        var battle = new CardBattle(card, level, side);
        if (battle.Run(false) is { } refusal)
        {
            yield return "is refused: " + refusal;
            yield break;
        }
        if (battle.Cast == null)
        {
            yield return "was never cast";
            yield break;
        }
        if (!withoutEffect.Contains(card))
        {
            // The settings are those of the spell that was cast, so the promises fit the tested
            // level. Additional effects are no fault.
            foreach (var effect in Promises(battle.Cast.Settings!).Except(battle.Effects))
                yield return "lacks " + effect;
            // Mana is not part of the hashed visible state, so a card that only gives mana would
            // otherwise seem to change nothing.
            if (!battle.Effects.Contains("mana") && !Differs(battle.Sights, WithoutCard(side)))
                yield return "changes nothing";
        }
        foreach (var spell in battle.SpellsLeft)
            yield return "never ends: " + spell.SpellType;
        // One comparison covers two rules: the battle is deterministic, and aiming, here with the
        // entire deck in each tick, leaves its state alone. If it fails, try a second run without
        // AimedWith to tell them apart.
        var again = new CardBattle(card, level, side);
        again.AimedWith = again.Deck;
        again.Run(false);
        if (!again.States.SequenceEqual(battle.States))
            yield return "a second run differs, in which it was also aimed with";
    }

    /// <summary>
    /// Names the effects that follow from the record's values, in the same words that CardBattle
    /// notes in Effects. The strings must match exactly. A record without a unit or a positive
    /// amount promises nothing here, and then only the comparison with the discarded card applies.
    /// </summary>
    private static IEnumerable<string> Promises(SpellSettings record)
    {
        if (record.UnitToSpawn != UnitType.Undefined)
            yield return "units";
        var damage = record.PrimaryDamage;
        // With custom timing, the percentage has a different meaning for each spell.
        var share = damage.Timing == SpellTiming.Custom ? NFloat.Zero : damage.PercentDamage;
        // For units the damage is not expected as an effect of the card. An absolute damage of 0
        // with a custom-timed percentage also ends here, since its share counts as 0.
        if (record is SpawnUnitSpellSettings || damage.AbsoluteDamage + share <= NFloat.Zero)
            yield break;
        if (damage.DamageOrHeal != DamageOrHeal.Heal)
            yield return "damage";
        if (damage.IsHealingSpell)
            yield return "healing";
    }

    private static List<int> WithoutCard(CreepOwner side)
    {
        if (sightsWithoutCard.TryGetValue(side, out var visibleStates))
            return visibleStates;
        // Any card would do here, as Run(true) removes it from the hand instead of casting it.
        var battle = new CardBattle(SpellType.LavaRift, LevelInfo.NoUpgrades, side);
        battle.Run(true);
        return sightsWithoutCard[side] = battle.Sights;
    }

    // Compares the ticks from the cast to the next card. Units store the number of the spell that summoned them, so after that
    // card, all battles would differ.
    private static bool Differs(List<int> visibleStates, List<int> others)
    {
        // These are the entries 70 to 399. The cast takes effect at tick 61, so a change that has
        // vanished again by tick 70 does not count.
        var time = new Range(CardBattle.CastTick + 30, CardBattle.NextCardTick);
        return !visibleStates.Take(time).SequenceEqual(others.Take(time));
    }
}
