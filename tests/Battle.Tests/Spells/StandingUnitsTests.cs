/*
 * Tests of spell amounts derive from this class, which changes the unit records before a test
 * places its units, and offers helpers to describe damage and to measure it.
 */
using System.Linq;

namespace Gloamcraft.Battle.Tests;

/// <summary>A battle whose units neither walk nor attack, so that only spells affect them.</summary>
public abstract class StandingUnitsTests : IDisposable
{
    protected const SettingsTargets Both = SettingsTargets.YourOwn | SettingsTargets.Enemy;

    /// <summary>
    /// Private protected, because a public class cannot expose an internal type to outside heirs.
    /// </summary>
    private protected readonly SpellMechanics mechanics = new();

    /// <param name="health">Replaces the health of all units except the wizards.</param>
    protected StandingUnitsTests(int? health = null)
    {
        foreach (var unit in mechanics.Units.Values)
        {
            unit.walkSpeed = 0;
            // Without a given health the units keep their own.
            if (health != null && unit.UnitType != UnitType.Wizard)
                unit.maxHealth = health.Value;
            unit.AttackSettings!.StrategyType = AttackStrategyType.DontAttack;
        }
    }

    public void Dispose() => mechanics.Dispose();

    /// <summary>
    /// The default timing, Custom, leaves the moment of the damage to the spell's own code.
    /// </summary>
    protected static SettingsDamage Damage(
        float amount, SpellTiming timing = SpellTiming.Custom, float share = 0, DamageOrHeal kind = DamageOrHeal.Damage) =>
        new() { absoluteDamage = amount, percentDamage = share, Timing = timing, damageOrHeal = kind };

    /// <summary>
    /// Health below zero counts as zero, so a unit with 100 health never loses more than 100.
    /// </summary>
    protected static float[] Lost(params Creep[] creeps) =>
        [.. creeps.Select(creep => MathF.Round((float)(creep.MaxHealth - MathNFloat.Max(creep.CurrentHealth, NFloat.Zero)), 1))];
}
