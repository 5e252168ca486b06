namespace Gloamcraft.Battle;

/// <summary>Selects the targets that a unit may attack, checks whether they are in range, and applies its hits.</summary>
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

    // Enemies behind this unit are never in range.
    private bool IsWithin(Creep opponent, NFloat reach) =>
        (opponent.Lane == Lane || opponent is WizardCreep)
        && opponent.EnemyWizardDistance >= MyWizardDistance
        && MathNFloat.Abs(opponent.Position.x - Position.x) <= reach;

    /// <summary>Applies a hit. With splash damage, all other targets in the area are hit before the main target.</summary>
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

    // Returns the nearest enemy ahead. The unit changes from its last target to another one only if that one is clearly nearer.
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

    // Moves the unit back from the first enemy ahead that is too close. The lane lists are being rebuilt at this point, so only
    // enemies that come earlier in the list of creeps are considered.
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
