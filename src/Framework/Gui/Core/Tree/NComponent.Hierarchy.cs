namespace Gloamcraft.Framework;

public partial class NComponent
{
    /// <summary>
    /// The group right above in the scene. Asking links this component into the tree;
    /// a plain scene object in between cuts it off.
    /// </summary>
    public virtual NGroup? Parent
    {
        get
        {
            var node = NTransform;
            if (node.Parent == null && Transform.Parent?.GetComponent<NGroup>() is { } group)
                node.Parent = group.NTransform;
            return node.ParentNGroup;
        }
        set
        {
            if (value == null)
            {
                Logger.FatalError("Must nest inside NGroup", this);
                return;
            }

            var old = Parent;
            if (ReferenceEquals(value, old))
                return;
            Transform.SetParent(value.Transform);
            OnParentChange(old, value);
        }
    }

    public override IEventDispatcher? ParentEventDispatcher => Parent;

    public NTransform NTransform => nTransform ??= new NTransform(this);

    /// <summary>Traversals see a new order at once.</summary>
    public int SiblingIndex
    {
        get => Transform.SiblingIndex;
        set
        {
            if (value == Transform.SiblingIndex)
                return;
            Transform.SiblingIndex = value;
            NTransform.Parent?.ForceSort();
        }
    }

    /// <summary>Takes the state of the new parent over without touching the scene.</summary>
    public void ForceParentChange(NGroup? newParent) => OnParentChange(null, newParent);

    public void SetAsFirstSibling() => SiblingIndex = 0;

    public void SetAsLastSibling() => SiblingIndex = (Transform.Parent?.ChildCount ?? 1) - 1;

    public bool IsChildOf(NComponent? parent) => parent != null && Transform.IsChildOf(parent.Transform);

    /// <summary>By names, ignoring case. An empty path gives the component itself.</summary>
    public NComponent? FindChildByPath(IReadOnlyList<string> path)
    {
        var found = this;
        for (var i = 0; i < path.Count && found != null; i++)
            found = found.FindChild(path[i]);
        return found;
    }

    private NComponent? FindChild(string name)
    {
        var children = NTransform;
        for (var i = 0; i < children.Count; i++)
        {
            if (string.Equals(children[i].Name, name, StringComparison.OrdinalIgnoreCase))
                return children[i];
        }
        return null;
    }
}
