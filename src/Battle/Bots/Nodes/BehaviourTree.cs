namespace Gloamcraft.Battle;

/// <summary>A whole behaviour tree as one node. It creates its root node on first use.</summary>
public abstract partial class BehaviourTree<T> : Behaviour<T> where T : class, IAgent
{
    private Behaviour<T>? root;

    public Behaviour<T> Root
    {
        get
        {
            InitializeRootIfNull();
            return root!;
        }
    }

    public override T Owner
    {
        get => base.Owner;
        set
        {
            base.Owner = value;
            if (root != null)
                root.Owner = value;
        }
    }

    public override Status Status => root?.Status ?? Status.NotInitialized;

    public override void Abort()
    {
        base.Abort();
        root?.Abort();
    }

    public override void Reset()
    {
        base.Reset();
        root?.Reset();
    }

    public override bool CanAbort() => base.CanAbort() && (root?.CanAbort() ?? true);

    public override bool CanEnter() => base.CanEnter() && Root.CanEnter();

    protected override Status Update() => Root.Tick();

    protected override void OnInitialize() => InitializeRootIfNull();

    protected override void OnCleanUp() => root?.Cleanup();

    protected abstract Behaviour<T> CreateBlueprint();

    /// <summary>The entries that the agent's bundle must have for this tree, or null.</summary>
    protected abstract Dictionary<string, object?>? NeededBundleInformation(T owner);

    public string GetBehaviourName() => GetType().Name;

    protected void InitializeRootIfNull() => root ??= BuildTree();

    private Behaviour<T> BuildTree()
    {
        var agent = Owner ?? throw new InvalidOperationException(
            "the owner of the behaviour is not preset in an instance of " + GetBehaviourName() + ".");
        var bundle = agent.Bundle ?? throw new InvalidOperationException(
            "The bundle for the behavior is null in an instance of " + GetBehaviourName() + ", where " + agent.AgentString
                + " is in this behaviour.");
        foreach (var (key, value) in NeededBundleInformation(agent) ?? new())
        {
            if (value == null)
            {
                throw new InvalidOperationException(
                    $"{key} is not present in the bundle  in an instance of {GetBehaviourName()}, "
                    + $"where {agent.AgentString} is in this behaviour.");
            }
        }
        var built = CreateBlueprint();
        built.Owner = agent;
        agent.BehaviourToBundleMap.Add(built, bundle);
        return built;
    }
}
