namespace Gloamcraft.Framework;

/// <summary>
/// A component's node in the GUI tree: its child components in sibling order, and the parent's node. The tree is walked
/// through these nodes, never through the scene. All walks are pooled; leaving a foreach early hands them back too.
/// </summary>
public sealed partial class NTransform : OrderedList<NComponent>, IDisposable
{
    private readonly NComponent nComponent;
    private NTransform? parent;
    private bool isDisposed;

    public NTransform(NComponent nComponent)
        : base(NComponent.CompareByTransformOrder, nComponent.Transform.ChildCount) =>
        this.nComponent = nComponent;

    /// <summary>Once its component was destroyed, a node stays out of the tree, whoever asks for its parent.</summary>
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
    /// Children before their parent, this node's component last. What the predicate refuses is left out with its subtree.
    /// </summary>
    public PostOrderEnumerator StaticPostOrderTraversal(
        Predicate<NComponent>? predicate = null, bool isReversed = false, bool enumerateSelf = true)
    {
        var walk = EnumeratorFactory<PostOrderEnumerator>.Pool.Fetch();
        walk.Reuse(this, predicate, isReversed, enumerateSelf);
        return walk;
    }

    /// <summary>Breadth first: parents before their children.</summary>
    public LevelOrderEnumerator StaticLevelOrderTraversal(
        Predicate<NComponent>? predicate = null, bool isReversed = false, bool enumerateSelf = true)
    {
        var walk = EnumeratorFactory<LevelOrderEnumerator>.Pool.Fetch();
        walk.Reuse(this, predicate, isReversed, enumerateSelf);
        return walk;
    }

    private NComponent Child(int index, bool isReversed) => this[isReversed ? Count - 1 - index : index];
}
