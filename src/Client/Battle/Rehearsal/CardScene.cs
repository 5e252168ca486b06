using Gloamcraft.Battle;
using Fighter = Gloamcraft.Client.SpellRehearsal.Fighter;

namespace Gloamcraft.Client;

/// <summary>The units and the camera position for the demonstration of a card.</summary>
/// <param name="Focus">The x position that the camera looks at, from -6 at the caster's gate to 6.</param>
/// <param name="IsWide">True if the gate and its wizard must be visible.</param>
internal sealed record CardScene(float Focus, bool IsWide, params Fighter[] Fighters)
{
    private static readonly CardScene OnEnemies = new(
        0.7f, false, new(UnitType.Melee, false, 0.9f), new(UnitType.SkeletonSwordsman, false, 1.8f),
        new(UnitType.Ranged, false, 2.7f));

    private static readonly CardScene OnOwn = new(
        -0.4f, false, new(UnitType.Brute, true, -1.6f), new(UnitType.Ranged, true, -2.6f), new(UnitType.ShieldBearer, false, 1));

    private static readonly CardScene AtTheGate = new(
        -5f, true, new(UnitType.Melee, false, -2.2f), new(UnitType.Brute, false, -1.6f, 1),
        new(UnitType.SkeletonSwordsman, false, -2, -1));

    private static readonly CardScene OnTheFallen = new(
        -5f, true, new(UnitType.Melee, true, -2.6f, Falls: true), new(UnitType.Brute, true, -3.2f, 1, Falls: true),
        new(UnitType.Ranged, true, -3, -1, Falls: true));

    // The card needs a target, which is placed outside the visible area.
    private static readonly CardScene InTheHand = new(-5f, true, new Fighter(UnitType.Melee, true, 3))
    {
        IsInTheHand = true,
        Seconds = 3f,
    };

    private static readonly CardScene Duel = new(
        -4f, false, new(UnitType.SkeletonSwordsman, false, -2.8f, IsWeak: true),
        new(UnitType.Melee, false, -2.1f, IsWeak: true))
    { Seconds = 9, HasRoomAbove = true };

    private static readonly CardScene OnAllLanes = Duel with { HasAllLanes = true };

    /// <summary>True if units are placed in all lanes.</summary>
    public bool HasAllLanes { get; private init; }

    /// <summary>True if the card changes only the player's hand and nothing on the field.</summary>
    public bool IsInTheHand { get; private init; }

    /// <summary>True if tall units need more space at the top.</summary>
    public bool HasRoomAbove { get; private init; }

    /// <summary>The time in seconds for which the effect of the card is shown.</summary>
    public float Seconds { get; private init; } = 5;

    public static CardScene Of(SpellSettings spell) => spell.SpellType switch
    {
        SpellType.Spell_Arrows => AtTheGate,
        SpellType.Resurrection => OnTheFallen,
        SpellType.Spell_Fortify => AtTheGate,
        SpellType.Deck_DrawNextCard or SpellType.Preparation => InTheHand,
        // Skeletons appear in every lane, and the warlord himself in one.
        SpellType.SpawnUnit_UndeadWarlord => OnAllLanes,
        _ when spell is SpawnUnitSpellSettings { SpawnInEveryLane: true } => OnAllLanes,
        _ when spell.UnitToSpawn != UnitType.Undefined => Duel,
        _ => spell.Targets.HasFlag(SettingsTargets.Enemy) ? OnEnemies : OnOwn,
    };
}
