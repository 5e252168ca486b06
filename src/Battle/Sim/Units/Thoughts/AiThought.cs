namespace Gloamcraft.Battle;

/// <summary>One rule of a creep's brain. Rules with a lower priority value are evaluated first.</summary>
public class AiThought
{
    public Creep? Creep;
    public int Priority;

    public virtual CreepAction? TryToSetAction() => null;

    public virtual void OnChargeInterrupt()
    {
    }

    public Minion? Minion => (Minion?)Creep;
}

public static class AiThoughtDefaultPriority
{
    public const int Spawn = 1;
    public const int SpecialAttack = 8;
    public const int ContinueLastAttack = 9;
    public const int Charge = 10;
    public const int Attack = 11;
    public const int AttackObstacle = 12;
    public const int MoveTowardThreat = 20;
    public const int MoveStraight = 21;
    public const int DoNothing = 30;
}
