namespace Gloamcraft.Framework;

public partial class NComponent
{
    /// <summary>
    /// The nearest group above this component in the scene. Reading it adds the component to the GUI tree. It is null when the
    /// parent object is not a group.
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

    /// <summary>Changing it also changes the order in which the GUI tree is traversed.</summary>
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

    /// <summary>Applies the state of a new parent without changing the scene.</summary>
    public void ForceParentChange(NGroup? newParent) => OnParentChange(null, newParent);

    public void SetAsFirstSibling() => SiblingIndex = 0;

    public void SetAsLastSibling() => SiblingIndex = (Transform.Parent?.ChildCount ?? 1) - 1;

    public bool IsChildOf(NComponent? parent) => parent != null && Transform.IsChildOf(parent.Transform);

    /// <summary>Finds a descendant by names, ignoring case. An empty path returns the component itself.</summary>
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
