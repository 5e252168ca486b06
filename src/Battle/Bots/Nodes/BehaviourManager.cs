namespace Gloamcraft.Battle;

/// <summary>Runs an agent's current behaviour and switches between behaviours.</summary>
public class BehaviourManager<T> where T : class, IAgent
{
    private readonly T owner;
    private readonly Dictionary<Behaviour<T>, BehaviourTreeAdapter<T>> behaviourTreeToAdapterMap = new();

    public BehaviourManager(T owner, IBehaviour<T>? initialBehaviour = null)
    {
        ArgumentNullException.ThrowIfNull(owner);
        this.owner = owner;
        if (initialBehaviour != null)
            ChangeBehaviour(initialBehaviour, true);
    }

    /// <summary>Raised after a new behaviour has been entered.</summary>
    public event Action<IBehaviour<T>, Bundle>? BehaviourChanged;

    /// <summary>Raised when a new behaviour has become the current one, before it is entered.</summary>
    public event Action<IBehaviour<T>, Bundle>? BehaviourChanging;

    public IBehaviour<T>? CurrentBehaviour { get; private set; }

    public IBehaviour<T>? PreviousBehaviour { get; private set; }

    public void ExecuteBehaviour() => CurrentBehaviour?.Execute(owner);

    public void ChangeBehaviour(IBehaviour<T> newBehaviour, bool reset)
    {
        ArgumentNullException.ThrowIfNull(newBehaviour);
        var isFirst = CurrentBehaviour == null;
        if (CurrentBehaviour != null)
        {
            PreviousBehaviour = CurrentBehaviour;
            CurrentBehaviour.Exit(owner);
        }
        CurrentBehaviour = newBehaviour;
        if (reset)
            newBehaviour.Reset();
        var bundle = GetBundle(newBehaviour, isFirst);
        owner.Bundle = bundle;
        owner.BehaviourToBundleMap[newBehaviour] = bundle;
        OnBehaviourChanging(newBehaviour, bundle);
        newBehaviour.Enter(owner);
        OnChangedBehaviour(newBehaviour, owner.Bundle!);
    }

    public void ChangeBehaviour(Behaviour<T> behaviourTree, bool reset)
    {
        ArgumentNullException.ThrowIfNull(behaviourTree);
        ChangeBehaviour(behaviourTree, GetBundleForObject(behaviourTree, CurrentBehaviour == null), reset);
    }

    public void ChangeBehaviour(Behaviour<T> behaviourTree, Bundle bundle, bool reset)
    {
        ArgumentNullException.ThrowIfNull(behaviourTree);
        owner.BehaviourToBundleMap[behaviourTree] = bundle;
        var adapter = GetAdaptedBehaviour(behaviourTree);
        owner.BehaviourToBundleMap[adapter] = bundle;
        ChangeBehaviour(adapter, reset);
    }

    public void RevertToPreviousBehaviour() => ChangeBehaviour(PreviousBehaviour!, true);

    public bool IsInBehaviour(Type type) => CurrentBehaviour?.GetType() == type;

    public BehaviourTreeAdapter<T> GetAdaptedBehaviour(Behaviour<T> behaviourTree)
    {
        if (!behaviourTreeToAdapterMap.TryGetValue(behaviourTree, out var adapter))
            behaviourTreeToAdapterMap[behaviourTree] = adapter = new(behaviourTree);
        return adapter;
    }

    public Bundle GetBundle(IBehaviour<T> newBehaviour, bool isFirstBehaviourBeingSet) => GetBundleForObject(
        newBehaviour is BehaviourTreeAdapter<T> adapter ? adapter.AdaptedBehaviour : newBehaviour, isFirstBehaviourBeingSet);

    public Bundle GetBundleForObject(object newBehaviour, bool isFirstBehaviourBeingSet)
    {
        if (owner.BehaviourToBundleMap.TryGetValue(newBehaviour, out var bundle))
            return bundle;
        return isFirstBehaviourBeingSet && owner.Bundle != null ? owner.Bundle : new Bundle();
    }

    protected virtual void OnBehaviourChanging(IBehaviour<T> behaviour, Bundle bundle) =>
        BehaviourChanging?.Invoke(behaviour, bundle);

    protected virtual void OnChangedBehaviour(IBehaviour<T> behaviour, Bundle bundle) =>
        BehaviourChanged?.Invoke(behaviour, bundle);
}
