using System.Runtime.CompilerServices;

namespace Gloamcraft.Battle.Tests;

/// <summary>A small set of records in memory. All tests of this assembly use it, unless they set their own.</summary>
internal class TestMechanics : SettingsProvider
{
    public readonly Dictionary<UnitType, CreepMechanicsSettings> Units = new();

    public readonly GeneralBattleSettings General = new()
    {
        MeleeAttackRange = 1,
        AttackSpeed = 1,
        Upswing = 0.5f,
        SpeedMultiplier = 1,
        RangedAttackMultiplier = 1,
    };

    public TestMechanics()
    {
        Add(UnitType.Wizard, new() { maxHealth = 100, AttackSettings = new() { StrategyType = AttackStrategyType.DontAttack } });
        Add(UnitType.Melee,
            new() { maxHealth = 20, walkSpeed = 1, sizeRadius = 0.3f, AttackSettings = new() { attackDamage = 5 } });
        Add(UnitType.Ranged, new()
        {
            maxHealth = 10,
            walkSpeed = 1,
            sizeRadius = 0.3f,
            AttackSettings =
                new() { StrategyType = AttackStrategyType.Range, attackDamage = 4, AttackRange = 4, projectileFlySpeed = 10 },
        });
    }

    [ModuleInitializer]
    internal static void Install() => DefaultProvider = new TestMechanics();

    public CreepMechanicsSettings Add(UnitType type, CreepMechanicsSettings record)
    {
        record.UnitType = type;
        return Units[type] = record;
    }

    public override T? GetSettings<T>(string path) where T : class => null;

    public override CreepMechanicsSettings? GetUnitSetting(UnitType type) => Units.GetValueOrDefault(type);

    public override GeneralBattleSettings GeneralBattleSettings => General;

    /// <summary>Twenty levels without any effect, so that the values in tests are those of the records.</summary>
    public override SpellUpgradeSettings SpellUpgradeSettings { get; } =
        new() { Common = Flat(), Rare = Flat(), Epic = Flat(), Legendary = Flat() };

    private static SpellUpgradeTable Flat()
    {
        var table = new SpellUpgradeTable();
        for (var level = 0; level < 20; level++)
            table.Levels.Add(new SpellUpgradeLevel { IsUpgrade = true, UpgradeTotal = 1, SmallUpgradesTotal = 1 });
        return table;
    }
}
