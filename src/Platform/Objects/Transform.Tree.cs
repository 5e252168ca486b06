namespace Gloamcraft.Platform;

public sealed partial class Transform
{
    private readonly List<Transform> children = [];
    private Transform? parent;
    private int siblingIndex;

    /// <summary>Setting the parent keeps the position, rotation and scale in the world.</summary>
    public Transform? Parent
    {
        get
        {
            CheckAlive();
            return parent;
        }
        set => SetParent(value);
    }

    public Transform Root
    {
        get
        {
            CheckAlive();
            var node = this;
            while (node.parent != null)
                node = node.parent;
            return node;
        }
    }

    public int ChildCount => children.Count;

    /// <summary>The index among the children of the parent, or among the roots of the scene.</summary>
    public int SiblingIndex
    {
        get
        {
            CheckAlive();
            return siblingIndex;
        }
        set
        {
            CheckAlive();
            if (Siblings is not { } siblings)
                return;
            var target = Scalar.Clamp(value, 0, siblings.Count - 1);
            if (target == siblingIndex)
                return;
            var from = siblingIndex;
            siblings.RemoveAt(from);
            siblings.Insert(target, this);
            Number(siblings, Math.Min(from, target), Math.Max(from, target));
        }
    }

    /// <summary>The scene of a root object. It is null for templates and for objects with a parent.</summary>
    internal Scene? HomeScene { get; set; }

    private List<Transform>? Siblings => parent != null ? parent.children : HomeScene?.RootTransforms;

    public Transform GetChild(int index) => children[index];

    public void SetAsFirstSibling() => SiblingIndex = 0;
    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    public void SetParent(Transform? newParent, bool keepWorldPlacement = true)
    {
        CheckAlive();
        newParent?.CheckAlive();
        if (newParent == parent)
            return;
        if (newParent != null && newParent.IsChildOf(this))
            throw new InvalidOperationException($"'{Name}' cannot go below '{newParent.Name}', which is below it.");
        if (newParent != null && newParent.Owner!.IsTemplate != Owner!.IsTemplate)
            throw new InvalidOperationException($"'{Name}' and '{newParent.Name}': only one of them belongs to a template.");

        var before = WorldPlacement;
        var home = newParent == null && !Owner!.IsTemplate ? Root.HomeScene : null;
        Detach();
        if (newParent != null)
            Attach(newParent);
        else
            home?.Add(this);
        if (keepWorldPlacement)
            WorldPlacement = before;
        Owner!.RefreshActivity();
    }

    /// <summary>Finds a child by name, or a descendant by a path such as "Panel/Title". Inactive objects are included.</summary>
    public Transform? Find(string path)
    {
        CheckAlive();
        var node = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan()[part];
            if (name.IsEmpty)
                continue;
            if ((node = node.ChildNamed(name)) == null)
                return null;
        }
        return node;
    }

    /// <summary>Returns this transform or its first descendant with the name.</summary>
    public Transform? Descendant(string name)
    {
        if (SceneObject.Name == name)
            return this;
        foreach (var child in children)
        {
            if (child.Descendant(name) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Also returns true for the object itself.</summary>
    public bool IsChildOf(Transform ancestor)
    {
        for (var node = this; node != null; node = node.parent)
        {
            if (node == ancestor)
                return true;
        }
        return false;
    }

    /// <summary>Adds this transform as the last child. The position in the world and the active state aren't updated.</summary>
    internal void Attach(Transform newParent)
    {
        parent = newParent;
        siblingIndex = newParent.children.Count;
        newParent.children.Add(this);
        outdated = false;
        MarkOutdated();
    }

    /// <summary>Removes this transform from its parent or scene.</summary>
    internal void Detach()
    {
        if (Siblings is { } siblings)
        {
            siblings.RemoveAt(siblingIndex);
            Number(siblings, siblingIndex, siblings.Count - 1);
        }
        parent = null;
        HomeScene = null;
        siblingIndex = 0;
        outdated = false;
        MarkOutdated();
    }

    internal void BecomeRoot(Scene scene, List<Transform> roots)
    {
        HomeScene = scene;
        siblingIndex = roots.Count;
        roots.Add(this);
    }

    internal void Visit(Action<Transform> visitor)
    {
        visitor(this);
        foreach (var child in children)
            child.Visit(visitor);
    }

    private Transform? ChildNamed(ReadOnlySpan<char> name)
    {
        foreach (var child in children)
        {
            if (name.SequenceEqual(child.Owner!.Name))
                return child;
        }
        return null;
    }

    /// <summary>The placement of the object in the world. If a parent has a scale of zero, setting it has no effect.</summary>
    internal (Matrix4x4 Matrix, Quaternion Rotation, bool Mirrored) WorldPlacement
    {
        get => (LocalToWorld, Rotation, parent != null && parent.LocalToWorld.Mirrors);
        set
        {
            var (local, turn, mirrored) = value;
            if (parent != null)
            {
                local = parent.WorldToLocal * local;
                turn = (parent.Rotation.Inverse * turn).Normalized;
                mirrored |= parent.LocalToWorld.Mirrors;
                if (local.m33 == 0f)
                    return;
            }
            // Rotations can only be combined when no ancestor is mirrored.
            if (mirrored)
                SetLocal(local.Position, local.Rotation, local.Scale);
            else
                SetLocal(local.Position, turn, ScaleWithin(local, turn));
        }
    }

    private static void Number(List<Transform> siblings, int from, int to)
    {
        for (var i = from; i <= to; i++)
            siblings[i].siblingIndex = i;
    }
}
