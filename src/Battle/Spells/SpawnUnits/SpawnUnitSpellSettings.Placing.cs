namespace Gloamcraft.Battle;

/// <summary>Calculates where a unit may be placed. The cast preview, the battle and the bots all use this.</summary>
public partial class SpawnUnitSpellSettings
{
    private static NFloat MeleeRange => SettingsProvider.DefaultProvider.GeneralBattleSettings!.MeleeAttackRange;

    /// <summary>
    /// The maximum distance from the wizard at which a unit may be placed. It reaches to the front of the player's units, but
    /// never into the range of an enemy.
    /// </summary>
    public NFloat MaxDistFromWizard(BattleLogicController battle, CreepOwner caster, Lane? lane)
    {
        try
        {
            var wizardX = battle.GetWizard(caster)!.Position.x;
            return AnywhereInLane
                ? MathNFloat.Abs(battle.GetWizard(CreepOwnerUtil.GetOpposite(caster))!.Position.x - wizardX) - MeleeRange
                : DistanceToFront(battle, caster, lane, wizardX);
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception while measuring where a unit may be placed", exception);
            return NFloat.Zero;
        }
    }

    private static NFloat DistanceToFront(BattleLogicController battle, CreepOwner caster, Lane? lane, NFloat wizardX)
    {
        var melee = MeleeRange;
        var enemyLimit = battle.Grid.HalfWidth;
        var ownReach = NFloat.Zero;
        for (var i = 0; i < battle.AllCreeps.Count; i++)
        {
            var creep = battle.AllCreeps[i];
            if (creep is WizardCreep)
                continue;
            var distance = MathNFloat.Abs(creep.Position.x - wizardX);
            if (creep.Owner == caster)
                ownReach = MathNFloat.Max(ownReach, distance);
            else if (creep.Lane == lane)
                enemyLimit = MathNFloat.Min(enemyLimit, distance - melee);
        }
        return MathNFloat.Max(NFloat.Zero, MathNFloat.Min(ownReach, enemyLimit));
    }

    public NVector2 ClampCastPositionInLane(
        BattleLogicController battle, CreepOwner caster, NVector2 position, bool anywhereInLane)
    {
        var wizardX = battle.GetWizard(caster)!.Position.x;
        var distance = MathNFloat.Min(
            MathNFloat.Abs(position.x - wizardX), MaxDistFromWizard(battle, caster, position.Lane));
        var x = wizardX + (caster == CreepOwner.LeftPlayer ? distance : -distance);
        if (!anywhereInLane)
            x = StepBackFromEnemies(caster, position, x);
        return new NVector2(x, position.Lane);
    }

    // Enemies that have already passed the requested position are ignored.
    private static NFloat StepBackFromEnemies(CreepOwner caster, NVector2 position, NFloat x)
    {
        var enemies = position.Lane?.GetCreeps(CreepOwnerUtil.GetOpposite(caster));
        var melee = MeleeRange;
        for (var i = 0; i < enemies?.Count; i++)
        {
            var enemy = enemies[i];
            var enemyX = enemy.Position.x;
            if (MathNFloat.Abs(enemyX - x) >= melee)
                continue;
            if (enemy.ForwardX > NFloat.Zero ? enemyX <= position.x : enemyX >= position.x)
                x = enemyX + enemy.ForwardX * melee;
        }
        return x;
    }
}
