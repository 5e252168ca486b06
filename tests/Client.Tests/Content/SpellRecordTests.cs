using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client.Tests;

public class SpellRecordTests
{
    private const string Folder = "GameMechanics/Spells";

    public SpellRecordTests() => ClientProgram.RegisterContent();

    [Fact]
    public void Every_record_is_read_whole_and_keeps_the_rules_of_its_kind()
    {
        var faults = new List<string>();
        void Collect(Gloamcraft.Platform.ContentFault fault) => faults.Add(fault.ToString());
        Gloamcraft.Platform.Content.Faulty += Collect;
        var records = Gloamcraft.Platform.Content.List(Folder)
            .ToDictionary(path => path, path => Gloamcraft.Platform.Content.Load<SpellSettings>(path)!);
        Gloamcraft.Platform.Content.Faulty -= Collect;

        foreach (var (path, record) in records)
        {
            void Check(bool holds, string rule)
            {
                if (!holds)
                    faults.Add($"{path}: {rule}");
            }
            var name = path[(path.LastIndexOf('/') + 1)..].Replace("SpellSettings", "", StringComparison.OrdinalIgnoreCase);
            Check(Enum.TryParse<SpellType>(name, true, out _), "is named after a card");
            Check(record.DurationSettings != null, "has a duration block");
            Check(record.Rarity is >= CardRarity.Common and <= CardRarity.Legendary, "has a rarity");
            var isUnitCard = record is SpawnUnitSpellSettings;
            Check(!isUnitCard || record is { Targets: 0, CastingTemplate: CastingTemplateType.SpawnUnit },
                "is cast as a unit card");
            Check(isUnitCard || record.Targets == 0 || record.DurationSettings!.HasDuration, "ends by itself");
            Check(!record.TargetWholeLane || record.spellRadius >= 12, "reaches the whole lane");
            Check(record.CreateSpell()?.Settings == record, "makes a spell");
        }
        Assert.Empty(faults);
        Assert.True(records.Count >= 42);
    }
}
