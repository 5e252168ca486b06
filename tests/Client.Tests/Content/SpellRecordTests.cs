using System.Linq;
using Gloamcraft.Battle;
using static Gloamcraft.Battle.SpellType;
using static Gloamcraft.Client.Tests.Mentions;

namespace Gloamcraft.Client.Tests;

/// <summary>What classes and bots take for granted in a card's record, at its first, a middle and its last level.</summary>
public class SpellRecordTests
{
    private static readonly SpellType[] NeverMade =
    [
        SpawnUnit_MonkeyPirate, SpawnUnit_Phoenix, SpawnUnit_Angel, SpawnUnit_StormElemental, SpawnUnit_Dragon,
        Divine_06_SpawnHealer, Divine_18_WingsOfJustice,
    ];

    /// <summary>Where the class is not called after the card.</summary>
    private static readonly Dictionary<SpellType, string> OwnClasses = new()
    {
        [GiantGrowth] = "Enlarge",
        [Meteor] = "MeteorStrike",
        [SpawnUnit_Orvessa] = "SpawnUnitOrvessa",
        [SpawnUnit_ShapeShifter] = "SpawnShapeShifter",
        [SpawnUnit_UndeadWarlord] = "SpawnUndeadWarlord",
    };

    private static readonly Dictionary<string, Func<SpellSettings, bool>> Rules = new()
    {
        ["is of its own class"] = card => card.GetType().Name
            == (OwnClasses.GetValueOrDefault(card.SpellType) ?? SpellTypeUtil.ToClassName(card.SpellType)) + "SpellSettings",
        ["makes a spell"] = card => card.CreateSpell()?.Settings == card,
        ["is cast as a unit card"] = card =>
            card is not SpawnUnitSpellSettings || card is { Targets: 0, CastingTemplate: CastingTemplateType.SpawnUnit },
        ["ends by itself"] = card => card.Targets == 0 || card.DurationSettings!.HasDuration,
        ["leaves the damage to its class"] = card => card is not (SpawnUnitSpellSettings or ArrowsSpellSettings)
            || card.PrimaryDamage.AbsoluteDamage == NFloat.Zero || card.PrimaryDamage.Timing == SpellTiming.Custom,
        ["takes the whole lane, for bots cast it beside their wizard"] = card =>
            card.SpellType is not (Spell_Rage or Spell_Tornado or Freeze or HealingWave or ScorchingRay) || card.TargetWholeLane,
        ["needs no targets"] = card =>
            card.SpellType is not (Spell_Fortify or Preparation or Deck_DrawNextCard or Deck_RecycleBin) || card.Targets == 0,
        ["keeps its place, which is the number of a card"] = card => card.SpellType != Deck_RecycleBin || !card.TargetWholeLane,
        ["has a cost for bots to divide by"] = card => card.SpellType is not (Meteor or Resurrection) || card.manaCost > 0,
        ["is in no player's deck, for it summons nobody"] = card =>
            card.SpellType != Necromancy_02_UndeadArmy || !card.AvailableToUser,
    };

    public SpellRecordTests() => ClientProgram.RegisterContent();

    private static IEnumerable<SpellSettings> Records =>
        from type in Series.Values<SpellType>().Except(NeverMade)
        let table = SpellTypeUtil.UpgradeTable(type)!
        from level in new[] { 0, 8, table.MaxLevel }
        select SpellTypeUtil.SpellSettings(type, new LevelInfo(level, 0, table))!;

    [Fact]
    public void Every_card_that_was_made_has_a_record() => Assert.Equal(
        NeverMade.Order(), Series.Values<SpellType>().Where(type => SpellTypeUtil.SpellSettings(type) == null).Order());

    [Fact]
    public void Every_record_keeps_the_rules_of_its_kind()
    {
        var faults = new List<string>();
        foreach (var card in Records)
        {
            void Report(string fault) => faults.Add($"{card.SpellType} at {card.LevelInfo}: {fault}");
            MechanicsRules.Check(card, (_, fault) => Report(fault));
            foreach (var (rule, _) in Rules.Where(rule => !rule.Value(card)))
                Report("it is not so that it " + rule);
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void The_bane_has_a_record_that_tells_its_price() => Assert.IsType<BaneMinionSettings>(UnitType.Bane.Settings());

    /// <summary>A card whose record is missing is never played.</summary>
    [Fact]
    public void Every_brain_has_a_record_for_each_card_that_bots_play()
    {
        var cards = typeof(BrainMechanicsSettings).GetFields().Where(field => field.FieldType.Name.EndsWith("Settings")).ToList();
        Assert.NotEmpty(cards);
        AssertAll(
            Platform.Content.List("GameMechanics/Brains").SelectMany(_ => cards, (brain, card) => (brain, card)),
            each => each.card.GetValue(Platform.Content.Load<BrainMechanicsSettings>(each.brain)) != null);
    }
}
