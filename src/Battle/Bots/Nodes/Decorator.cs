namespace Gloamcraft.Battle;

/// <summary>A node with one child whose result it changes.</summary>
public abstract class Decorator<T> : Behaviour<T>
{
    private object? childBehaviour;

    protected Decorator()
    {
    }

    protected Decorator(object childBehaviour)
    {
        ArgumentNullException.ThrowIfNull(childBehaviour);
        SetChild(childBehaviour);
    }

    public Behaviour<T>? ChildBehaviour => childBehaviour == null ? null : Resolve(childBehaviour, Owner);

    public override T Owner
    {
        get => base.Owner;
        set
        {
            base.Owner = value;
            if (ChildBehaviour is { } child)
                child.Owner = value;
        }
    }

    public void SetChild(object childBehaviour)
    {
        ArgumentNullException.ThrowIfNull(childBehaviour);
        this.childBehaviour = childBehaviour;
        Adopt(childBehaviour);
        OnChildChanged(ChildBehaviour!);
    }

    public override void Abort()
    {
        base.Abort();
        ChildBehaviour?.Abort();
    }

    public override void Reset()
    {
        base.Reset();
        ChildBehaviour?.Reset();
    }

    public override bool CanAbort() => base.CanAbort() && (ChildBehaviour?.CanAbort() ?? true);

    public override bool CanEnter() => base.CanEnter() && (ChildBehaviour?.CanEnter() ?? true);

    protected override Status Update() => ChildBehaviour is { } child ? UpdateChild(child) : Status.Failure;

    protected override void OnCleanUp() => ChildBehaviour?.Cleanup();

    protected virtual void OnChildChanged(Behaviour<T> childBehaviour)
    {
    }

    protected abstract Status UpdateChild(Behaviour<T> childBehaviour);
}
