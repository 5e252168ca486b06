namespace Gloamcraft.Platform;

/// <summary>
/// Code that runs when a state begins and ends. It is defined in the machine's file, and each <see cref="StateMachine"/> has its
/// own instance.
/// </summary>
public abstract class StateBehaviour
{
    protected internal virtual void OnStateEnter(StateMachine machine, StateInfo state)
    {
    }

    protected internal virtual void OnStateExit(StateMachine machine, StateInfo state)
    {
    }
}

/// <param name="NameHash">The hash of the state's name.</param>
/// <param name="NormalizedTime">1 means the end of the first round.</param>
/// <param name="Length">The duration of the state at its current speed, in seconds.</param>
public readonly record struct StateInfo(int NameHash, int Layer, float NormalizedTime, float Length)
{
    public bool IsName(string name) => NameHash == StateNames.Hash(name);
}
