namespace Gloamcraft.Battle;

/// <summary>Lets the manager run either a tree or a single node.</summary>
public class BehaviourTreeAdapter<T> : BaseBehaviour<T> where T : class, IAgent
{
    private readonly BehaviourTree<T>? adaptedBehaviourTree;
    private Behaviour<T>? adaptedBehaviour;

    public BehaviourTreeAdapter(Behaviour<T> adaptedBehaviour)
    {
        adaptedBehaviourTree = adaptedBehaviour as BehaviourTree<T>;
        if (adaptedBehaviourTree == null)
            this.adaptedBehaviour = adaptedBehaviour;
    }

    /// <summary>Returns the tree until the adapter is entered, then the tree's root.</summary>
    public Behaviour<T> AdaptedBehaviour
    {
        get => adaptedBehaviour ?? adaptedBehaviourTree!;
        set => adaptedBehaviour = value;
    }

    public override void Enter(T entity)
    {
        if (adaptedBehaviour != null)
        {
            adaptedBehaviour.Owner = entity;
            return;
        }
        if (adaptedBehaviourTree == null)
        {
            throw new InvalidOperationException(
                "Nor the tree nor the behaviour is initialized within the behaviour adapter for " + GetType().Name + " for "
                    + entity.AgentString);
        }
        adaptedBehaviourTree.Owner = entity;
        adaptedBehaviour = adaptedBehaviourTree.Root;
    }

    public override void Execute(T entity) => AdaptedBehaviour.Tick();

    public override void Exit(T entity) => AdaptedBehaviour.Cleanup();

    public override void Reset() => AdaptedBehaviour.Reset();

    public override bool CanExit(T entity) => AdaptedBehaviour.IsTerminated;

    public override bool CanHandle(T entity)
    {
        var agent = AdaptedBehaviour.Owner;
        var remembered = agent.Bundle;
        agent.Bundle = agent.BehaviourToBundleMap[AdaptedBehaviour];
        var answer = AdaptedBehaviour.CanEnter();
        agent.Bundle = remembered;
        return answer;
    }
}
