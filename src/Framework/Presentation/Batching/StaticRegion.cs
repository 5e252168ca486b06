using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Combines the meshes of all objects below it when it starts.</summary>
public sealed class StaticRegion : SceneBehaviourExtender
{
    public List<MeshRenderer> BatchedRenderers { get; private set; } = [];

    public static List<MeshRenderer> Batch(SceneObject root, Predicate<MeshRenderer>? filter = null) =>
        Build(new BatchTileable(root), root, filter);

    public static List<MeshRenderer> BatchStatic(SceneObject root, Predicate<MeshRenderer>? filter = null) =>
        Build(new BatchStatic(root), root, filter);

    protected override void EngineStart()
    {
        base.EngineStart();
        BatchedRenderers = Batch(SceneObject);
    }

    private static List<MeshRenderer> Build(BatchBase batch, SceneObject root, Predicate<MeshRenderer>? filter)
    {
        batch.Add(root.GetComponentsInChildren<MeshRenderer>().Where(renderer => filter?.Invoke(renderer) != false));
        return batch.Build();
    }
}
