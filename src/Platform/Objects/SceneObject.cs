namespace Gloamcraft.Platform;

/// <summary>A named thing in a scene: a transform, components in order, an active flag, a layer.</summary>
public sealed partial class SceneObject : EngineObject
{
    private int layer;

    /// <summary>A new root object of the current scene, active.</summary>
    public SceneObject(string name = "") : this(name, template: false)
    {
        ActiveInHierarchy = true;
        Scenes.Current.Add(Transform);
    }

    /// <summary>A new object below a parent; it stands where the parent stands and takes its layer.</summary>
    public SceneObject(string name, SceneObject parent) : this(name, template: parent.IsTemplate)
    {
        layer = parent.layer;
        Transform.Attach(parent.Transform);
        ActiveInHierarchy = parent.ActiveInHierarchy;
    }

    /// <summary>Asleep, outside of every scene.</summary>
    internal SceneObject(string name, bool template)
    {
        Name = name;
        IsTemplate = template;
        Transform = new Transform { Owner = this };
    }

    public Transform Transform { get; }

    /// <summary>0 to 31; cameras choose by it.</summary>
    public int Layer
    {
        get
        {
            CheckAlive();
            return layer;
        }
        set
        {
            CheckAlive();
            layer = value is >= 0 and < 32
                ? value
                : throw new ArgumentOutOfRangeException(nameof(value), value, "Layers are 0 to 31.");
        }
    }

    /// <summary>Part of a template: never wakes, but can be read, called and copied.</summary>
    public bool IsTemplate { get; internal set; }

    /// <summary>None for templates.</summary>
    public Scene? Scene => Transform.Root.HomeScene;

    /// <summary>Files that take in a template may go on with what came with it.</summary>
    internal bool CameWithTemplate { get; set; }

    internal string NameForMessages => IsDestroyed ? "a destroyed object" : Name;

    /// <summary>By name, or by a path like "/Root/Panel". Sees active objects only.</summary>
    public static SceneObject? Find(string nameOrPath)
    {
        if (string.IsNullOrEmpty(nameOrPath))
            return null;
        var fromRoot = nameOrPath[0] == '/';
        var path = nameOrPath.Trim('/');
        var slash = path.IndexOf('/');
        var first = slash < 0 ? path : path[..slash];
        var rest = slash < 0 ? null : path[(slash + 1)..];
        foreach (var scene in Scenes.All)
        {
            foreach (var root in scene.RootTransforms)
            {
                if (Find(root, first, rest, deep: !fromRoot) is { } found)
                    return found;
            }
        }
        return null;
    }

    private static SceneObject? Find(Transform node, string first, string? rest, bool deep)
    {
        var candidate = node.Owner!;
        if (!candidate.ActiveInHierarchy)
            return null;
        if (candidate.Name == first)
        {
            var found = rest == null ? node : node.Find(rest);
            if (found != null && found.Owner!.ActiveInHierarchy)
                return found.Owner;
        }
        for (var i = 0; deep && i < node.ChildCount; i++)
        {
            if (Find(node.GetChild(i), first, rest, deep) is { } below)
                return below;
        }
        return null;
    }
}
