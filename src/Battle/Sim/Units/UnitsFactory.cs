namespace Gloamcraft.Battle;

/// <summary>Creates units by type, and one shared prototype per type and level for card information.</summary>
public sealed class UnitsFactory : GenericSingleton<UnitsFactory>
{
    private UnitsFactory()
    {
    }

    /// <summary>
    /// Creates a unit with the values of its level. It is not placed on the field yet. Returns null if the type cannot be
    /// created.
    /// </summary>
    public Creep? CreateUnit(UnitType type, LevelInfo level)
    {
        try
        {
            var unit = InstantiateUnit(type);
            unit.InitializeSettings(type, level);
            return unit;
        }
        catch (Exception exception)
        {
            NLog.FatalError("Failed to construct unit for " + UnitTypeLookup.ToStringLookup(type), exception);
            return null;
        }
    }

    /// <summary>
    /// Returns the shared prototype. Do not place it on the field or modify it, because battles on all threads read it.
    /// </summary>
    public Creep? ReuseUnit(UnitType type, LevelInfo level)
    {
        var key = unchecked((int)type + level.LevelHash * 1000);
        // The prototypes are stored with the provider of their records, because battles with different records can run at the
        // same time.
        var prototypes = SettingsProvider.DefaultProvider.UnitPrototypes;
        if (prototypes.TryGetValue(key, out var known))
            return known;
        return CreateUnit(type, level) is { } unit ? prototypes.GetOrAdd(key, unit) : null;
    }

    public Creep? ReuseUnit(UnitType type) => ReuseUnit(type, LevelInfo.NoUpgrades);

    public Creep InstantiateUnit(UnitType type) => type switch
    {
        UnitType.HellFiend => new HellfiendCreep(),
        UnitType.Statue => new StatueMinion(),
        UnitType.Orvessa => new OrvessaCreep(),
        UnitType.ShapeShifter => new ShapeShifterCreep(),
        UnitType.Bane => new BaneMinion(),
        UnitType.Necromancer => new NecromancerMinion(),
        UnitType.Illusionist => new IllusionistMinion(),
        UnitType.Highlander => new HighlanderMinion(),
        UnitType.Catapult => new CatapultMinion(),
        UnitType.ArcherLeader => new ArcherLeaderMinion(),
        UnitType.Vampir => new VampirMinion(),
        UnitType.Magic => new MagicMinion(),
        _ => new Minion(),
    };
}
