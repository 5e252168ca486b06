namespace Gloamcraft.Battle;

/// <summary>Whom a unit may attack, who is in reach, and whom a blow lands on.</summary>
public abstract partial class Creep
{
    private static readonly NFloat StepBackSpeed = 0.5f;

    public string? ProjectileName => replacementProjectileName ?? projectileName;
    public bool IsRanged => ProjectileName != null;

    public bool IsValidHealTarget(Creep? target) =>
        target != null && target.Owner == Owner && !target.IsWizardly && target != this && target.IsActive && target.Lane == Lane;

    public bool IsInAttackRange(Creep? opponent) => opponent != null && IsWithin(opponent, AttackRange);

    public bool IsInTouchRange(Creep opponent) => IsWithin(opponent, opponent.Size + Size);

    public bool IsInFrontOfMe(NFloat x) => ForwardX > NFloat.Zero ? Position.x <= x : Position.x >= x;

    public bool IsInFrontOfMe(Creep opponent) => IsInFrontOfMe(opponent.Position.x);

    // Never who stands behind this unit.
    private bool IsWithin(Creep opponent, NFloat reach) =>
        (opponent.Lane == Lane || opponent is WizardCreep)
        && opponent.EnemyWizardDistance >= MyWizardDistance
        && MathNFloat.Abs(opponent.Position.x - Position.x) <= reach;

    /// <summary>A hit with its splash, which strikes everyone but the target first.</summary>
    public void ApplyDamageFromAttack(Creep targetCreep, NFloat damage, Projectile? projectile)
    {
        var attack = settings!.AttackSettings!;
        if (attack.IsSplash)
        {
            var center = new NVector2(targetCreep.Position.x, Lane);
            var mask = CreepOwnerUtil.ToMask(CreepOwnerUtil.GetOpposite(Owner), true);
            var hit = controller!.FindCreepsInLane(center, attack.SplashDamageRadius, mask);
            for (var i = 0; i < hit.Count; i++)
            {
                if (hit[i] != targetCreep)
                    ApplyBasicAttack(hit[i], damage, null);
            }
        }
        ApplyBasicAttack(targetCreep, damage, projectile);
    }

    public void OnBasicAttackApplied(Creep opponent, NFloat damage)
    {
        NotifyBasicAttackApplied(opponent, damage);
        opponent.NotifyBasicAttackRecieved(this, damage);
    }

    // The nearest enemy ahead. Another one draws the blow away from the last target only when it is clearly nearer.
    private Creep? FindMeleeTarget()
    {
        Creep? best = null;
        var bestValue = NFloat.MaxValue;
        var creeps = controller!.AllCreeps;
        for (var i = 0; i < creeps.Count; i++)
        {
            var creep = creeps[i];
            if (creep is WizardCreep || !IsValidAttackTarget(creep))
                continue;
            if (creep.MyWizardDistance >= EnemyWizardDistance || !IsInAttackRange(creep))
                continue;
            var distance = creep.EnemyWizardDistance;
            var value = creep == lastAttackTarget ? distance - PositionRounding : distance + PositionRounding;
            if (value >= bestValue)
                continue;
            best = creep;
            bestValue = distance;
        }
        if (best != null)
            return best;
        var wizard = controller.GetWizard(CreepOwnerUtil.GetOpposite(Owner));
        return IsInAttackRange(wizard) ? wizard : null;
    }

    // Steps back from the first enemy ahead that stands too near. The lane lists are being rebuilt, so only enemies
    // that come earlier in the creep list count.
    private void UpdatePositionOverlapping(NFloat dT)
    {
        if (IsBuilding)
            return;
        var enemies = Lane?.GetCreeps(CreepOwnerUtil.GetOpposite(Owner));
        if (enemies == null || enemies.Count == 0)
            return;
        var distance = SettingsProvider.DefaultProvider.GeneralBattleSettings!.MeleeAttackRange - NFloat.Epsilon;
        for (var i = 0; i < enemies.Count; i++)
        {
            var enemyX = enemies[i].Position.x;
            if (!IsInFrontOfMe(enemyX) || MathNFloat.Abs(Position.x - enemyX) >= distance)
                continue;
            var x = Position.x - ForwardX * dT * StepBackSpeed;
            if (MathNFloat.Abs(x - enemyX) > distance)
                x = x > enemyX ? enemyX + distance : enemyX - distance;
            Position.x = x;
            return;
        }
    }

    public NFloat LastAttackProgress => lastAttackProgress.IsAssigned ? lastAttackProgress.Value : AttackProgress;

    public NFloat InterpolatedAttackProgress(NFloat interpolation) => AttackProgress < LastAttackProgress
        ? AttackProgress
        : LastAttackProgress + (AttackProgress - LastAttackProgress) * interpolation;

    public override void SaveInterpolatedValues()
    {
        base.SaveInterpolatedValues();
        lastAttackProgress = AttackProgress;
    }
}
