namespace Gloamcraft.Framework;

/// <summary>
/// A component's node in the GUI tree. It contains the child components in the order of the scene, and the parent's node. The GUI
/// tree is traversed through these nodes and not through the scene objects. Enumerators are pooled, and leaving a foreach loop
/// early returns them too.
/// </summary>
public sealed partial class NTransform : OrderedList<NComponent>, IDisposable
{
    private readonly NComponent nComponent;
    private NTransform? parent;
    private bool isDisposed;

    public NTransform(NComponent nComponent)
        : base(NComponent.CompareByTransformOrder, nComponent.Transform.ChildCount) =>
        this.nComponent = nComponent;

    /// <summary>The parent's node. Setting it has no effect after the component was destroyed.</summary>
    public NTransform? Parent
    {
        get => parent;
        set
        {
            if (isDisposed || ReferenceEquals(value, parent))
                return;
            parent?.Remove(nComponent);
            value?.Add(nComponent);
            parent = value;
        }
    }

    public NGroup? ParentNGroup => parent?.nComponent as NGroup;

    public List<ComponentType> GetDirectChildrenOfType<ComponentType>()
        where ComponentType : class
    {
        var result = new List<ComponentType>();
        for (var i = 0; i < Count; i++)
        {
            if (this[i] is ComponentType child)
                result.Add(child);
        }
        return result;
    }

    public void Dispose()
    {
        isDisposed = true;
        parent?.Remove(nComponent);
        parent = null;
        Clear();
    }

    /// <summary>
    /// Enumerates children before their parent, with this node's component last. Components that the predicate rejects are
    /// skipped with their descendants.
    /// </summary>
    public PostOrderEnumerator StaticPostOrderTraversal(
        Predicate<NComponent>? predicate = null, bool isReversed = false, bool enumerateSelf = true)
    {
        var walk = EnumeratorFactory<PostOrderEnumerator>.Pool.Fetch();
        walk.Reuse(this, predicate, isReversed, enumerateSelf);
        return walk;
    }

    /// <summary>Enumerates level by level, so that parents come before their children.</summary>
    public LevelOrderEnumerator StaticLevelOrderTraversal(
        Predicate<NComponent>? predicate = null, bool isReversed = false, bool enumerateSelf = true)
    {
        var walk = EnumeratorFactory<LevelOrderEnumerator>.Pool.Fetch();
        walk.Reuse(this, predicate, isReversed, enumerateSelf);
        return walk;
    }

    private NComponent Child(int index, bool isReversed) => this[isReversed ? Count - 1 - index : index];
}
