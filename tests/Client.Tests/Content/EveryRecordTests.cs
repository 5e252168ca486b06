/*
 * Walks through the records of cards, units, wizards, brains and chests, and checks that each can
 * be found under its type and level. The constructor installs a fresh provider for the current
 * thread, so that the static lookups and the tests' own calls use the same one, and Dispose
 * removes it again. Card levels come from the upgrade tables, while most other types come from
 * enums or file names. The last test checks that repeated lookups create no garbage.
 */
using System.Linq;
using Gloamcraft.Battle;
using GameFiles = Gloamcraft.Platform.Content;

namespace Gloamcraft.Client.Tests;

/// <summary>Checks that the records contain everything that the code reads from them, at every level.</summary>
public sealed class EveryRecordTests : IDisposable
{
    private readonly SettingsProvider provider;

    public EveryRecordTests()
    {
        ClientProgram.RegisterContent();
        provider = new ResourceSettingsProvider(GameFiles.Load<BaseMechanicsSettings>);
        SettingsProvider.UseOnThisThread(provider);
    }

    /// <summary>
    /// Test threads are reused, so a provider left behind would also serve later tests on this
    /// thread.
    /// </summary>
    public void Dispose() => SettingsProvider.UseOnThisThread(null);

    /// <summary>
    /// Takes the file name without its ending as the enum value, ignoring case:
    /// GameMechanics/Chests/GoldChestSettings becomes GoldChest. Searching for the last slash
    /// allows for subfolders. A name without a matching value throws.
    /// </summary>
    private static List<T> Named<T>(string folder, string ending)
        where T : struct, Enum =>
        [.. GameFiles.List("GameMechanics/" + folder).Select(path =>
            Enum.Parse<T>(path[(path.LastIndexOf('/') + 1)..^ending.Length], true))];

    /// <summary>All levels in ascending order.</summary>
    private static IEnumerable<LevelInfo> LevelsOf(SpellUpgradeTable table)
    {
        // Both limits are inclusive, and the number of sublevels may differ between levels. The
        // ascending order matters to the caller, which compares each level with the one before.
        for (var level = 0; level <= table.MaxLevel; level++)
        {
            for (var small = 0; small <= table.MaxSubLevel(level); small++)
                yield return new LevelInfo(level, small, table);
        }
    }

    [Fact]
    public void Every_card_has_a_record_for_each_level_with_stronger_units()
    {
        var faults = new List<string>();
        foreach (var type in Named<SpellType>("Spells", "SpellSettings"))
        {
            (NFloat Health, NFloat Attack) before = default;
            foreach (var level in LevelsOf(SpellTypeUtil.UpgradeTable(type)!))
            {
                var card = provider.SpellSettingFor(type, level);
                // A lookup that falls back to another card or level would still return a record,
                // so its type and level are compared too.
                if (card?.SpellType != type || card.LevelInfo.LevelHash != level.LevelHash)
                    faults.Add($"{type} has no record at level {level}");
                // Cards without a unit have no strength to compare. A missing record was already
                // noted above and leaves the previous values in place.
                if (card == null || card.UnitToSpawn == UnitType.Undefined)
                    continue;
                var unit = card.UnitToSpawn.Settings()!;
                var now = (Health: unit.MaxHealthFor(level), Attack: unit.AttackFor(level));
                // Neither value may fall, and at least one must rise unless the unit has no
                // attack. From health 100 and attack 10, a step to 110 and 10 passes, while 100
                // and 10 or 120 and 9 is a fault. The first level is compared with zeros.
                if (now.Health < before.Health || now.Attack < before.Attack || now == before && now.Attack > NFloat.Zero)
                    faults.Add($"{type} gains nothing at level {level}");
                before = now;
            }
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void Units_wizards_brains_and_chests_have_their_records()
    {
        using var log = new LogCapture();
        // A missing record yields null, which differs from the type, so the assertion also covers
        // absence.
        foreach (var type in Enum.GetValues<UnitType>().Where(type => type != UnitType.Undefined))
            Assert.Equal(type, type.Settings()?.UnitType);
        foreach (var type in SettingsProvider.WizardSettings!.AllWizards)
            Assert.Equal(type, SettingsProvider.WizardSettings!.GetWizard(type)?.Type);
        foreach (var type in Named<ChestType>("Chests", "Settings"))
            Assert.Equal(type, provider.GetChestContentSettings(type)?.ChestType);
        foreach (var difficulty in Enum.GetValues<AIDifficulty>())
            Assert.NotNull(provider.GetBrainByDifficulty(difficulty));
        // Player levels start at 1, unlike card levels, and the highest enabled level is included.
        for (var level = 1; level <= provider.LevelSettings!.MaxEnabledLevel; level++)
        {
            foreach (var difficulty in Enum.GetValues<BotDifficulty>())
                Assert.NotNull(provider.GetBrainByOpponentLevel(level, difficulty, default));
        }
        foreach (var deck in Enum.GetValues<MetaDeckType>())
            Assert.NotNull(provider.GetBrainByOpponentLevel(1, default, deck));
        // Lookups may log an error and still return something, so the log is checked as well.
        Assert.Empty(log.Errors.Select(error => error.Text));
    }

    [Fact]
    public void Cached_records_are_returned_without_allocating()
    {
        // Created outside Ask, so that only the lookups are measured.
        var level = new LevelInfo(3, 0, SpellType.Meteor);
        void Ask()
        {
            provider.SpellSettingFor(SpellType.Meteor, level);
            provider.GetUnitSetting(UnitType.Brute);
            provider.GetChestContentSettings(ChestType.GoldChest);
            provider.GetBrainMechanicsSettings("BrainMechanicsSettingsHard");
            // The values are gathered in a value tuple, which needs no heap memory and so does not
            // distort the result.
            _ = (provider.OnlineBattleSettings, provider.GeneralBattleSettings, provider.WizardMechanicsSettings,
                provider.ArenaSettings);
            _ = (ClientSettingsProvider.GeneralSettings, ClientSettingsProvider.PracticeSettings);
        }

        Assert.Equal(0, Garbage.Of(Ask));
    }
}
