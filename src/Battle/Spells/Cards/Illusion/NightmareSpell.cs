namespace Gloamcraft.Battle;

/// <summary>The targets sleepwalk around the cast position and attack the units that they meet there.</summary>
public partial class NightmareSpell : Spell<NightmareSpellSettings>
{
    private static readonly NFloat WayFromObstacle = 10;

    protected override void OnModify(Creep creep) => creep.ApplyIgnoreCollision();

    public override CreepAction? TryGetAction(Creep creep)
    {
        var opponents = controller!.FindCreepsInLane(CastPosition, SpellRadius, AffectedMask);
        for (var i = opponents.Count - 1; i >= 0; i--)
        {
            if (!creep.IsValidAttackTarget(opponents[i]))
                opponents.RemoveAt(i);
        }

        return opponents.ClosestTo(creep.Position) is { } opponent
            ? AttackCreepThought.MoveOrAttack(creep, opponent)
            : Wander(creep);
    }

    public override void OnCollidedWithObstacle(Creep creep, PhysicalBattleObject obstacle)
    {
        if (creep.CurrentAction is MoveToPointAction walk)
            walk.TargetPoint = InGrid(creep.Position + obstacle.GetPushDirection(creep.Position).normalized * WayFromObstacle);
    }

    // The creep walks to the cast position, from there to a random point on the circle, and back again.
    private MoveToPointAction Wander(Creep creep)
    {
        if (creep.CurrentAction is not MoveToPointAction walk)
        {
            walk = CreepActionFactory<MoveToPointAction>.Create(creep);
            walk.TargetPoint = CastPosition;
        }
        if (walk.ReachedPoint)
            walk.TargetPoint = walk.TargetPoint == CastPosition ? RandomPoint() : CastPosition;
        return walk;
    }

    private NVector2 RandomPoint()
    {
        var random = controller!.Simulator.RandomnessProvider;
        var x = random.Range(-NFloat.One, NFloat.One);
        var y = random.Range(-NFloat.One, NFloat.One);
        return InGrid(CastPosition + new NVector2(x, y).normalized * SpellRadius);
    }

    private NVector2 InGrid(NVector2 point)
    {
        controller!.Grid.ClampPositionToGrid(ref point);
        return point;
    }
}

public partial class NightmareSpellSettings : SpellSettings<NightmareSpell>
{
    public NFloat HealthChangeDuration = 0.5f;
}
