namespace Gloamcraft.Platform;

/// <summary>
/// An object in a scene. It has a name, a transform, an ordered list of components, an active flag and a layer.
/// </summary>
public sealed partial class SceneObject : EngineObject
{
    private int layer;

    /// <summary>Creates an active root object in the current scene.</summary>
    public SceneObject(string name = "") : this(name, template: false)
    {
        ActiveInHierarchy = true;
        Scenes.Current.Add(Transform);
    }

    /// <summary>Creates an object as a child of another one, with the same position and layer.</summary>
    public SceneObject(string name, SceneObject parent) : this(name, template: parent.IsTemplate)
    {
        layer = parent.layer;
        Transform.Attach(parent.Transform);
        ActiveInHierarchy = parent.ActiveInHierarchy;
    }

    /// <summary>Creates an inactive object outside of every scene.</summary>
    internal SceneObject(string name, bool template)
    {
        Name = name;
        IsTemplate = template;
        Transform = new Transform { Owner = this };
    }

    public Transform Transform { get; }

    /// <summary>A number from 0 to 31. Cameras select objects by their layers.</summary>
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

    /// <summary>
    /// Whether the object is part of a template. It is never activated, but can be read and copied, and its methods can be
    /// called.
    /// </summary>
    public bool IsTemplate { get; internal set; }

    /// <summary>Null for templates.</summary>
    public Scene? Scene => Transform.Root.HomeScene;

    /// <summary>Whether the object came from another template that the file uses. The file can then change it.</summary>
    internal bool CameWithTemplate { get; set; }

    internal string NameForMessages => IsDestroyed ? "a destroyed object" : Name;

    /// <summary>Finds an active object by its name, or by a path such as "/Root/Panel".</summary>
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
