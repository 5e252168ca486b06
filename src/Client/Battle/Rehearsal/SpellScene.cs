using Gloamcraft.Battle;
using Fighter = Gloamcraft.Client.Skirmish.Fighter;

namespace Gloamcraft.Client;

/// <summary>What is seen of a battle when a spell is shown, and who takes part.</summary>
/// <param name="Focus">What the camera looks at, from -6 at the own gate to 6.</param>
/// <param name="IsWide">The gate is to be seen with its wizard.</param>
internal sealed record SpellScene(float Focus, bool IsWide, params Fighter[] Fighters)
{
    private static readonly SpellScene OnEnemies = new(
        0.7f, false, new(UnitType.Melee, false, 0.9f), new(UnitType.SkeletonSwordsman, false, 1.8f),
        new(UnitType.Ranged, false, 2.7f));

    private static readonly SpellScene OnOwn = new(
        -0.4f, false, new(UnitType.Brute, true, -1.6f), new(UnitType.Ranged, true, -2.6f), new(UnitType.ShieldBearer, false, 1));

    private static readonly SpellScene AtTheGate = new(
        -5f, true, new(UnitType.Melee, false, -2.2f), new(UnitType.Brute, false, -1.6f, 1),
        new(UnitType.SkeletonSwordsman, false, -2, -1));

    private static readonly SpellScene OnTheFallen = new(
        -5f, true, new(UnitType.Melee, true, -2.6f, Falls: true), new(UnitType.Brute, true, -3.2f, 1, Falls: true),
        new(UnitType.Ranged, true, -3, -1, Falls: true));

    private static readonly SpellScene Quiet = new(
        -5f, true, new(UnitType.Ranged, true, -4), new(UnitType.Melee, true, -3.6f, -1));

    public static SpellScene Of(SpellSettings spell) => spell.SpellType switch
    {
        SpellType.Spell_Arrows => AtTheGate,
        SpellType.Resurrection => OnTheFallen,
        SpellType.Spell_Fortify => AtTheGate,
        SpellType.Deck_DrawNextCard => Quiet,
        _ => spell.Targets.HasFlag(SettingsTargets.Enemy) ? OnEnemies : OnOwn,
    };
}
