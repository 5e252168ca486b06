using Gloamcraft.Battle;
using Fighter = Gloamcraft.Client.SpellRehearsal.Fighter;

namespace Gloamcraft.Client;

/// <summary>What is seen of a battle when a card is shown, and who takes part.</summary>
/// <param name="Focus">What the camera looks at, from -6 at the own gate to 6.</param>
/// <param name="IsWide">The gate is to be seen with its wizard.</param>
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

    // The card must be aimed at somebody, out of sight.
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

    /// <summary>Units come to each of them.</summary>
    public bool HasAllLanes { get; private init; }

    /// <summary>The card changes what its player holds, and nothing on the field.</summary>
    public bool IsInTheHand { get; private init; }

    /// <summary>For the heads of the tallest.</summary>
    public bool HasRoomAbove { get; private init; }

    /// <summary>How long it is seen.</summary>
    public float Seconds { get; private init; } = 5;

    public static CardScene Of(SpellSettings spell) => spell.SpellType switch
    {
        SpellType.Spell_Arrows => AtTheGate,
        SpellType.Resurrection => OnTheFallen,
        SpellType.Spell_Fortify => AtTheGate,
        SpellType.Deck_DrawNextCard or SpellType.Preparation => InTheHand,
        // His skeletons come to every lane, he himself to one.
        SpellType.SpawnUnit_UndeadWarlord => OnAllLanes,
        _ when spell is SpawnUnitSpellSettings { SpawnInEveryLane: true } => OnAllLanes,
        _ when spell.UnitToSpawn != UnitType.Undefined => Duel,
        _ => spell.Targets.HasFlag(SettingsTargets.Enemy) ? OnEnemies : OnOwn,
    };
}
