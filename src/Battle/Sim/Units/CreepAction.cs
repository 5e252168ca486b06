namespace Gloamcraft.Battle;

/// <summary>What a unit does during a tick.</summary>
public abstract class CreepAction
{
    protected bool started;

    protected virtual void Execute(NFloat dT)
    {
    }

    protected virtual void OnRelease()
    {
    }

    protected virtual void Start()
    {
    }

    public abstract CreepActionType ActionType { get; }

    public void Act(NFloat dT)
    {
        if (!started)
        {
            started = true;
            Start();
            if (!started)
                return;
        }
        Execute(dT);
    }

    public void Release()
    {
        started = false;
        OnRelease();
    }

    /// <summary>The action starts again at the next update.</summary>
    public void Restart() => started = false;
}

public class DoNothingCreepAction : CreepAction
{
    public static readonly DoNothingCreepAction Instance = new();

    public override CreepActionType ActionType => CreepActionType.Idle;
}

public sealed class StunCreepAction : CreepAction
{
    public static readonly StunCreepAction Instance = new();

    public override CreepActionType ActionType => CreepActionType.Stun;
}

/// <summary>
/// An action that stores state for its unit. It comes from a pool and returns there when another action replaces it.
/// </summary>
public abstract class ReusableCreepAction : CreepAction
{
    public Creep? Creep;

    public bool Released => Creep == null;

    protected override void OnRelease()
    {
        Creep = null;
        CreepActionFactoryBase.Return(this);
    }
}

public abstract class SingleTargetCreepAction : ReusableCreepAction
{
    public Creep? Target;

    protected override void OnRelease()
    {
        Target = null;
        base.OnRelease();
    }
}
