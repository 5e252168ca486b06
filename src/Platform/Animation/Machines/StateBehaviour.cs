namespace Gloamcraft.Platform;

/// <summary>
/// Hears when its state begins and ends. It sits in the machine's file; every <see cref="StateMachine"/> has a set of its own.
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

/// <param name="NameHash">Of the state's name.</param>
/// <param name="NormalizedTime">1 is the end of the first round.</param>
/// <param name="Length">Of the state at its speed, in seconds.</param>
public readonly record struct StateInfo(int NameHash, int Layer, float NormalizedTime, float Length)
{
    public bool IsName(string name) => NameHash == StateNames.Hash(name);
}
