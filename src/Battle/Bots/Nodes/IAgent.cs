namespace Gloamcraft.Battle;

/// <summary>Whoever acts by behaviours.</summary>
public interface IAgent
{
    /// <summary>The context of the current behaviour.</summary>
    Bundle? Bundle { get; set; }

    /// <summary>The context of each behaviour, node or adapter.</summary>
    Dictionary<object, Bundle> BehaviourToBundleMap { get; }

    /// <summary>The agent's name in error messages.</summary>
    string AgentString { get; }
}

public interface IObjectWithBehaviour<T> : IAgent where T : class, IAgent
{
    BehaviourManager<T> BehaviourManager { get; }
}

/// <summary>The context of a behaviour.</summary>
public class Bundle
{
    public IAgent? Agent { get; set; }
}
