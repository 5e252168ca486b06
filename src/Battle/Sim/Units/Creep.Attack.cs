namespace Gloamcraft.Battle;

public abstract partial class Creep
{
    public string? ProjectileName => replacementProjectileName ?? projectileName;
    public bool IsRanged => ProjectileName != null;

    [Shell]
    public bool IsValidHealTarget(Creep? target) => false;

    [Shell]
    public bool IsInAttackRange(Creep? opponent) => false;

    [Shell]
    public bool IsInTouchRange(Creep opponent) => false;

    [Shell]
    public bool IsInFrontOfMe(NFloat x) => false;

    public bool IsInFrontOfMe(Creep opponent) => IsInFrontOfMe(opponent.Position.x);

    [Shell]
    public void ApplyDamageFromAttack(Creep targetCreep, NFloat damage, Projectile? projectile)
    {
    }

    [Shell]
    public void OnBasicAttackApplied(Creep opponent, NFloat damage)
    {
    }

    [Shell]
    private void UpdatePositionOverlapping(NFloat dT)
    {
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
