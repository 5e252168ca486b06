/*
 * Computes scores from settings and battle state, without storing anything. Each CalculateScore
 * multiplies GeneralParam by terms of the form Param1 + Param2 * factor, so Param1 is what remains
 * of a term when its factor is 0. The matching settings section must be filled, and the Tornado
 * and Freeze scores also need a current battle for the grid width.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

// How good cards are that help the own side or hold up the enemy.

public static class FortifyUtility
{
    public static NFloat CalculateScore(BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.Fortify!;
        // The factor is fixed at 1, so the score depends on the settings alone and not on the
        // battle.
        return s.GeneralParam * (s.AlwaysParam1 + s.AlwaysParam2 * AlwaysFactor());
    }

    public static NFloat AlwaysFactor() => NFloat.One;
}

public static class DrawNextCardUtility
{
    public static NFloat CalculateScore(BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.DrawNextCard!;
        return s.GeneralParam * (s.AlwaysParam1 + s.AlwaysParam2 * AlwaysFactor());
    }

    public static NFloat AlwaysFactor() => NFloat.One;
}

public static class PreparationUtility
{
    /// <summary>
    /// From this much mana on, the card counts as useful whatever IsPreparationUseful returns.
    /// </summary>
    private const int PlentyOfMana = 10;

    public static NFloat CalculateScore(BrainMechanicsSettings aiSettings, WizardPlayer wizard)
    {
        var s = aiSettings.Preparation!;
        NFloat useful = UtilThink.IsPreparationUseful(wizard) || wizard.Mana >= PlentyOfMana ? 1 : 0;
        return s.GeneralParam * (s.IsPreparationUsefulParam1 + s.IsPreparationUsefulParam2 * useful);
    }
}

public static class RageUtility
{
    /// <summary>The attack of the lane against that of a few skeletons at the level of its best unit.</summary>
    public static NFloat CalculateScore(List<Creep> myCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.Rage!;
        // Throws on an empty list, so callers must pass at least one unit.
        var leader = myCreeps[0];
        var total = 0L;
        for (var i = 0; i < myCreeps.Count; i++)
        {
            // On equal levels the earlier unit stays the leader.
            if (myCreeps[i].Level > leader.Level)
                leader = myCreeps[i];
            // Each damage is cast before it is added; casting the sum instead could change the
            // score.
            total += (long)myCreeps[i].AttackDamage;
        }
        // With a count of 5 and a skeleton attack of 40 the reference is 200, so a lane total of
        // 150 gives a ratio of 0.75.
        var reference = s.SkeletonCountFactor * UnitTypeLookup.Settings(UnitType.SkeletonSwordsman)!.AttackFor(leader.LevelInfo);
        var ratio = MathNFloat.Min(NFloat.One, (float)total / reference);
        return s.GeneralParam * (s.HighDamageUnitParam1 + s.HighDamageUnitParam2 * ratio);
    }
}

public static class TornadoUtility
{
    public static NFloat CalculateScore(
        NFloat closestCreepDist, NFloat enemyDamage, NFloat myDamage, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.Tornado!;
        var close = EnemyClosenessFactor(closestCreepDist, aiSettings);
        var stronger = IsEnemyStrongerInLane(enemyDamage, myDamage);
        // Can be negative or above 1, unlike the two factors before it.
        var by = (enemyDamage - myDamage) / s.EnemyStrongerByFactor;
        return s.GeneralParam * (s.EnemyClosenessParam1 + s.EnemyClosenessParam2 * close)
            * (s.EnemyStrongerParam1 + s.EnemyStrongerParam2 * stronger)
            * (s.EnemyStrongerByParam1 + s.EnemyStrongerByParam2 * by);
    }

    /// <summary>
    /// The limit is exclusive: with a grid width of 100 and a factor of 0.25, a distance of 24
    /// gives 1 and 25 gives 0.
    /// </summary>
    public static NFloat EnemyClosenessFactor(NFloat closestCreepDist, BrainMechanicsSettings aiSettings) =>
        closestCreepDist / CurrentBattle.Controller.Grid.Width < aiSettings.Tornado!.EnemyClosenessFactor ? 1 : 0;

    /// <summary>
    /// Own damage counts double, so 50 against 100 gives 50 / 201, about 0.25.
    /// </summary>
    public static NFloat IsEnemyStrongerInLane(NFloat enemyDamage, NFloat myDamage) =>
        MathNFloat.Min(NFloat.One, enemyDamage / (myDamage * 2 + 1));
}

public static class FreezeUtility
{
    /// <summary>Statues stand still anyway.</summary>
    public static NFloat CalculateScore(
        WizardCreep myWizard, List<Creep> myCreeps, List<Creep> enemyCreepsWithStatue, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.Freeze!;
        // Filtered before anything else, so statues add neither closeness, damage nor strength
        // below.
        var enemies = enemyCreepsWithStatue.FindAll(static creep => creep.Type != UnitType.Statue);
        var reach = s.EnemyCloseFactor * CurrentBattle.Controller.Grid.Width;
        var wizardX = myWizard.Position.x;
        var close = enemies.Exists(creep => reach > MathNFloat.Abs(creep.Position.x - wizardX));
        // Needs an own unit that is attacking, whereas useful below accepts own units in any state
        // or an attacking enemy.
        var battle = BattleOnLaneFactor(myCreeps, enemies);
        var high = EnemyHighDamageCreepFactor(enemies, aiSettings);
        NFloat useful = myCreeps.Count > 0 || enemies.Exists(static creep => creep.CurrentActionType == CreepActionType.Attack)
            ? 1
            : 0;
        // A wizard below half health sets this to 1 even when the enemy damage is low.
        NFloat damage = s.UnitsDamageFactor < UtilThink.GetTotalDamage(enemies) || myWizard.CurrentHealthPercent < NFloat.Half
            ? 1
            : 0;
        // Enemies that are still far away in a lane without own units do not count as a losing
        // lane.
        var losing = close || myCreeps.Count > 0 ? Losing(enemies, myCreeps, s.AttackFavorFactor) : NFloat.Zero;
        return s.GeneralParam * (s.SupportClashedParam1 + s.SupportClashedParam2 * battle)
            * (s.HighDamageParam1 + s.HighDamageParam2 * high) * (s.LoosingLaneParam1 + s.LoosingLaneParam2 * losing)
            * (s.UnitsDamageParam1 + s.UnitsDamageParam2 * damage) * (s.FreezeUsefulParam1 + s.FreezeUsefulParam2 * useful);
    }

    private static NFloat Losing(List<Creep> enemies, List<Creep> myCreeps, NFloat attackFavor)
    {
        var enemy = DamageStrengthFactor(enemies, attackFavor);
        // The enemy's lead as a share of its strength: 400 against 100 gives 0.75, no own units
        // give 1, and an own lead gives 0. Checking for strength above 0 avoids dividing by zero
        // without enemies.
        return enemy > NFloat.Zero
            ? MathNFloat.Max((enemy - DamageStrengthFactor(myCreeps, attackFavor)) / enemy, NFloat.Zero) : NFloat.Zero;
    }
}
