/*
 * Gives summoned units their standard behaviour: which thoughts they have, which enemy they pick
 * and how much room they take. InitBrain fills the brain once the settings are known. FindTarget
 * then supplies the target, and looks only at enemies in the direction the unit faces before it
 * falls back to the wizard.
 */
namespace Gloamcraft.Battle;

/// <summary>A unit that was summoned by a card.</summary>
public partial class Minion : Creep
{
    private static readonly NFloat CollisionRadiusReduction = 0.1f;
    private static readonly NFloat BusyCollisionFactor = 0.85f;

    public Minion() => templatePath = MinionFolder;

    public override NVector2 ViewPosition =>
        settings == null ? Position : new NVector2(Position.x + ForwardX * settings.ViewOffsetX, Position.Lane);

    public override void RecalculateMass()
    {
        base.RecalculateMass();
        // A radius of 0.5 after the base call becomes 0.4, and 0.34 while the unit charges or
        // attacks.
        collisionRadius -= CollisionRadiusReduction;
        if (CurrentAction is ChargeAction or AttackCreepAction)
            collisionRadius *= BusyCollisionFactor;
    }

    protected override void InitBrain()
    {
        // The brain sorts by priority, so the order of these calls matters only between equal
        // priorities.
        if (settings!.HasSpawnAction)
            Brain.Add(new SpecialMoveCreepThough { Priority = AiThoughtDefaultPriority.Spawn });
        Brain.Add(new ContinueLastAttackThought { Priority = AiThoughtDefaultPriority.ContinueLastAttack });
        Brain.Add(new AttackCreepThought { Priority = AiThoughtDefaultPriority.Attack });
        // A unit without walk speed gets no thought that moves it toward a target.
        if (settings.WalkSpeed > NFloat.Zero)
            Brain.Add(new MoveTowardTargetThought { Priority = AiThoughtDefaultPriority.MoveTowardThreat });
        CurrentAction = SpawnAction.Instance;
    }

    /// <summary>
    /// Returns the nearest valid enemy ahead, or the enemy wizard. At equal distance the current target wins, then the one
    /// that comes first in the list of creeps.
    /// </summary>
    public override Creep? FindTarget()
    {
        var target = CurrentTarget;
        // A wizard is dropped as the starting point, so that any valid unit ahead is preferred to
        // it.
        if (target is WizardCreep || !IsValidAttackTarget(target))
            target = null;
        var best = target == null ? NFloat.MaxValue : DistanceAhead(target);
        // A current target that is now behind loses to any valid enemy ahead, but is kept if there
        // is none.
        if (best < NFloat.Zero)
            best = NFloat.MaxValue;
        var creeps = controller!.AllCreeps;
        for (var i = 0; i < creeps.Count; i++)
        {
            var creep = creeps[i];
            if (creep.Owner == Owner || !IsValidAttackTarget(creep) || creep is WizardCreep)
                continue;
            var distance = DistanceAhead(creep);
            // Rejecting equal distances keeps the earlier choice. With the current target at 3,
            // another at 3 is skipped and one at 2 replaces it.
            if (distance < NFloat.Zero || target != null && distance >= best)
                continue;
            target = creep;
            best = distance;
        }
        return target ?? controller.GetWizard(CreepOwnerUtil.GetOpposite(Owner));
    }

    /// <summary>
    /// Negative means behind. For a unit at x 4 with ForwardX -1, an enemy at x 1 is 3 ahead.
    /// </summary>
    private NFloat DistanceAhead(Creep creep) => (creep.Position.x - Position.x) * ForwardX;
}
