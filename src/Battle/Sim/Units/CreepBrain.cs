namespace Gloamcraft.Battle;

/// <summary>Decides once per tick what its unit does: stun, then a spell's wish, then the first thought that proposes an action.</summary>
public sealed partial class CreepBrain(Creep creep)
{
    private readonly List<AiThought> actionList = new(6);
    public readonly Creep Creep = creep;
    private NLazy<Creep?> target;

    [Shell]
    public CreepAction Think() => DoNothingCreepAction.Instance;

    /// <summary>Found at most once per think.</summary>
    public Creep? Target
    {
        get
        {
            if (!target.IsAssigned) target = new NLazy<Creep?>(true, Creep.FindTarget());
            return target.Value;
        }
    }

    [Shell]
    public void Add(AiThought thought)
    {
    }

    [Shell]
    public bool Remove(AiThought thought) => false;

    public void Clear() => actionList.Clear();

    public void InterruptCharge()
    {
        for (var i = 0; i < actionList.Count; i++) actionList[i].OnChargeInterrupt();
    }
}

/// <summary>One rule of a brain. Lower priorities are asked first.</summary>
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
