using System.Linq;
using Gloamcraft.Battle;
using static Gloamcraft.Battle.SpellType;

namespace Gloamcraft.Client;

/// <summary>
/// Checks the values of a card's record that the card's class and the bots rely on, at the first, a middle and the last
/// level.
/// </summary>
public static partial class CardRules
{
    private const int MiddleLevel = 8;

    /// <summary>The cards whose class has a different name from the card.</summary>
    private static readonly Dictionary<SpellType, string> OwnClasses = new()
    {
        [GiantGrowth] = "Enlarge",
        [Meteor] = "MeteorStrike",
        [SpawnUnit_Orvessa] = "SpawnUnitOrvessa",
        [SpawnUnit_ShapeShifter] = "SpawnShapeShifter",
        [SpawnUnit_UndeadWarlord] = "SpawnUndeadWarlord",
    };

    private static readonly (string Demand, Func<SpellSettings, bool> IsMet)[] Demands =
    [
        ("makes a spell", card => card.CreateSpell()?.Settings == card),
        ("that summons a unit has no targets, and the casting template SpawnUnit", card =>
            card is not SpawnUnitSpellSettings || card is { Targets: 0, CastingTemplate: CastingTemplateType.SpawnUnit }),
        ("that has targets has a duration, or its spell never ends", card =>
            card.Targets == 0 || card.DurationSettings is { HasDuration: true }),
        ("leaves the damage of units and arrows to their class", card =>
            card is not (SpawnUnitSpellSettings or ArrowsSpellSettings)
            || card.PrimaryDamage.AbsoluteDamage == NFloat.Zero || card.PrimaryDamage.Timing == SpellTiming.Custom),
        ("that bots cast beside their wizard takes the whole lane", card =>
            card.SpellType is not (Spell_Rage or Spell_Tornado or Freeze or HealingWave or ScorchingRay) || card.TargetWholeLane),
        ("that acts on no unit has no targets", card =>
            card.SpellType is not (Spell_Fortify or Preparation or Deck_DrawNextCard or Deck_RecycleBin) || card.Targets == 0),
        ("that is dropped on another card, by its number, does not take the whole lane", card =>
            card.SpellType != Deck_RecycleBin || !card.TargetWholeLane),
        ("has a cost where bots divide by it", card => card.SpellType is not (Meteor or Resurrection) || card.manaCost > 0),
        ("that summons nobody is not for players", card => card.SpellType != Necromancy_02_UndeadArmy || !card.AvailableToUser),
    ];

    private static void CheckRecord(SpellSettings record, Action<string> report)
    {
        var type = record.SpellType;
        var expected = (OwnClasses.GetValueOrDefault(type) ?? SpellTypeUtil.ToClassName(type)) + "SpellSettings";
        if (record.GetType().Name != expected)
            report($"The record must be a {expected}, not a {record.GetType().Name}.");
        if (SpellTypeUtil.UpgradeTable(type) is not { } steps)
            return;

        var known = new HashSet<string>();
        // Faults of the base record are reported by other rules, so they are excluded here.
        MechanicsRules.Check(record, (_, fault) => known.Add(fault));
        foreach (var level in new[] { 0, Math.Min(MiddleLevel, steps.MaxLevel), steps.MaxLevel })
        {
            var card = SpellTypeUtil.SpellSettings(type, new LevelInfo(level, 0, steps))!;
            MechanicsRules.Check(card, (_, fault) => Add(fault));
            foreach (var (demand, _) in Demands.Where(each => !each.IsMet(card)))
                Add("a card " + demand);

            void Add(string fault)
            {
                if (known.Add(fault))
                    report(level == 0 ? fault : $"{fault} (at level {level})");
            }
        }
    }
}
