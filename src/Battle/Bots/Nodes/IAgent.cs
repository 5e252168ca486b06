namespace Gloamcraft.Battle;

/// <summary>An object that is controlled by behaviours.</summary>
public interface IAgent
{
    /// <summary>The data of the current behaviour.</summary>
    Bundle? Bundle { get; set; }

    /// <summary>The data of each behaviour. The key is a node or an adapter.</summary>
    Dictionary<object, Bundle> BehaviourToBundleMap { get; }

    /// <summary>The agent's name in error messages.</summary>
    string AgentString { get; }
}

public interface IObjectWithBehaviour<T> : IAgent where T : class, IAgent
{
    BehaviourManager<T> BehaviourManager { get; }
}

/// <summary>Named values that a behaviour works with.</summary>
public class Bundle
{
    public IAgent? Agent { get; set; }
}
