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

    /// <summary>With all callbacks, in order.</summary>
    internal void DestroyAll()
    {
        while (RootTransforms.Count > 0)
            EngineObject.DestroyNow(RootTransforms[0].Owner);
    }
}
