namespace Gloamcraft.Battle;

/// <summary>Makes the right kind of unit for a type, and keeps one prototype per type and level for card information.</summary>
public sealed partial class UnitsFactory : GenericSingleton<UnitsFactory>
{
    /// <summary>A unit with the numbers of its level, not yet placed. None when it cannot be made.</summary>
    [Shell]
    public Creep? CreateUnit(UnitType type, LevelInfo level) => null;

    /// <summary>The shared prototype; never place or change it.</summary>
    [Shell]
    public Creep? ReuseUnit(UnitType type, LevelInfo level) => null;

    public Creep? ReuseUnit(UnitType type) => ReuseUnit(type, LevelInfo.NoUpgrades);

    /// <summary>Forgets the prototypes: the mechanics they came from are gone.</summary>
    [Shell]
    public void Clear()
    {
    }
}
