namespace Gloamcraft.Battle;

/// <summary>Hits the target once per attack, after the upswing, and starts the next attack when one is complete.</summary>
public sealed class AttackCreepAction : SingleTargetCreepAction
{
    /// <summary>True when the hit of the current attack has been dealt.</summary>
    public bool AttackPerformed { get; set; }

    public override CreepActionType ActionType => CreepActionType.Attack;

    public bool Finished => Creep!.AttackProgress >= NFloat.One;

    public void RestartAttack()
    {
        Creep!.EventHappened(ViewEventType.AttackStart, null);
        Reset();
    }

    protected override void Start() => RestartAttack();

    protected override void Execute(NFloat dT)
    {
        var creep = Creep!;
        creep.AttackProgress += dT * creep.AttackSpeed;
        if (!AttackPerformed && creep.AttackProgress > creep.UpswingPercent)
        {
            AttackPerformed = true;
            creep.PerformBasicAttack();
        }
        if (creep.AttackProgress >= NFloat.One)
            RestartAttack();
    }

    protected override void OnRelease()
    {
        Reset();
        base.OnRelease();
    }

    private void Reset()
    {
        Creep!.AttackProgress = NFloat.Zero;
        AttackPerformed = false;
    }
}
