using System.Linq;

namespace Gloamcraft.Battle.Tests;

public class CardDescriptionTests : IDisposable
{
    private readonly SpellMechanics mechanics = new();

    public void Dispose() => mechanics.Dispose();

    private static SpellSettings Record(Action<LavaRiftSpellSettings>? change = null)
    {
        var record =
            new LavaRiftSpellSettings { durationSettings = new() { hasDuration = true, totalDuration = 4 }, spellRadius = 2.5f };
        change?.Invoke(record);
        return record;
    }

    [Theory]
    [InlineData("{0} wide for {1} s, {2}", "250 wide for 4 s, *MISSING*")]
    [InlineData("{3}", "{3}")]
    [InlineData("{", "{")]
    public void Placeholders_in_descriptions_are_replaced_by_values_of_the_record(string text, string expected)
    {
        var record = Record(r => r.localizationPlaceholders =
        [
            SpellLocalizationPlaceholder.Radius, SpellLocalizationPlaceholder.Duration,
            SpellLocalizationPlaceholder.SpellSpecific,
        ]);
        Assert.Equal(expected, record.GetLocalizedDescriptionUncached(text));
    }

    [Fact]
    public void Equal_stun_times_are_shown_in_one_upgrade_row()
    {
        var now = Record(r => r.stunDuration = r.fanOutStunDuration = 1);
        var next = Record(r => r.stunDuration = r.fanOutStunDuration = 2);
        Assert.Equal(
            [(LevelUpDiffKey.Stun, "1.00s", "+1.00s")],
            now.BuildDiffDescriptions(next).Select(r => (r.Key, r.OldValue, r.DiffValue)));
        Assert.Empty(now.BuildDiffDescriptions(null));
    }

    [Fact]
    public void Unit_card_shows_its_units_values_and_number()
    {
        var record = new SpawnUnitSpellSettings { CountPerLane = 2, SpawnInEveryLane = true, durationSettings = new() };
        var rows = record.BuildDiffDescriptions(record).ToDictionary(r => r.Key, r => r.OldValue);
        Assert.Equal("5", rows[LevelUpDiffKey.UnitDamage]);
        Assert.Equal("SpellLevelUnitIsMelee", rows[LevelUpDiffKey.UnitRange]);
        Assert.Equal("6", rows[LevelUpDiffKey.UnitTroopCount]);
    }

    [Theory]
    [InlineData(5, 1, 1, 5)]
    [InlineData(5, 1, 1.5f, 3)]
    [InlineData(5, 5, 1, 0)]
    public void Number_of_spell_ticks_follows_from_duration_offset_and_period(
        float duration, float offset, float period, int expected) =>
        Assert.Equal(
            expected,
            new SpellDurationSettings
            {
                usesTickTimer = true,
                totalDuration = duration,
                firstTickOffset = offset,
                tickTimerPeriod = period
            }.TicksDuringLifetime);
}
