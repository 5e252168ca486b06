using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>A loaded scene and its root objects.</summary>
public sealed class Scene
{
    internal Scene(string name) => Name = name;

    public string Name { get; }
    public bool IsLoaded { get; internal set; }

    public IReadOnlyList<SceneObject> Roots => [.. RootTransforms.Select(root => root.Owner!)];

    internal List<Transform> RootTransforms { get; } = [];

    internal void Add(Transform root) => root.BecomeRoot(this, RootTransforms);

    /// <summary>Destroys all objects in order and runs their callbacks.</summary>
    internal void DestroyAll()
    {
        while (RootTransforms.Count > 0)
            EngineObject.DestroyNow(RootTransforms[0].Owner);
    }
}
