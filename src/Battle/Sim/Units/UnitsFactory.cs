namespace Gloamcraft.Battle;

/// <summary>Makes the right kind of unit for a type, and one prototype per type and level for card information.</summary>
public sealed class UnitsFactory : GenericSingleton<UnitsFactory>
{
    private UnitsFactory()
    {
    }

    /// <summary>A unit with the numbers of its level, not yet placed. None when it cannot be made.</summary>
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

    /// <summary>The shared prototype; never place or change it. Battles on all threads read it.</summary>
    public Creep? ReuseUnit(UnitType type, LevelInfo level)
    {
        var key = unchecked((int)type + level.LevelHash * 1000);
        // They live with the records they came from: battles with other records run beside this one.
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
