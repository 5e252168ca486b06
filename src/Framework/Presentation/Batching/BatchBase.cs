/*
 * Renderers are collected through Add in one group per shared material. Build splits each group
 * into parts within the vertex limit, lets the subclass merge each part through Batch, and puts
 * the results under the container. It ends with CleanUp, which disposes of the sources and empties
 * the groups, so the same instance can then be filled again.
 */
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Combines the meshes of renderers with the same material into a few large meshes.</summary>
public abstract class BatchBase(SceneObject container)
{
    public const int BatchVertexLimit = 60000;

    /// <summary>In the order in which the materials were added.</summary>
    protected OrderedDictionary<Material, List<MeshRenderer>> batchDictionary { get; } = [];

    protected SceneObject ContainerSceneObject { get; } = container;

    /// <summary>
    /// A null or destroyed renderer is ignored silently. A live one without a usable material is
    /// reported and left out, because the material is the key of its group.
    /// </summary>
    public void Add(MeshRenderer? renderer)
    {
        if (!renderer.Alive())
            return;
        if (renderer.SharedMaterial is not { } material || !material.Alive())
        {
            EngineLog.Warning("Invalid object for batching", renderer);
            return;
        }

        if (!batchDictionary.TryGetValue(material, out var group))
            batchDictionary.Add(material, group = []);
        group.Add(renderer);
    }

    public void Add(IEnumerable<MeshRenderer> renderers)
    {
        foreach (var renderer in renderers)
            Add(renderer);
    }

    /// <summary>Returns the combined renderers. The original ones are removed.</summary>
    public List<MeshRenderer> Build()
    {
        // ToList forces the merging to happen here, before CleanUp disposes of the sources and
        // clears the groups that the lazy query reads.
        var merged = batchDictionary.Values.SelectMany(BatchAndDivide).ToList();
        foreach (var renderer in merged)
            renderer.Transform.SetParent(ContainerSceneObject.Transform);
        CleanUp();
        return merged;
    }

    public List<MeshRenderer> BatchAndDivide(List<MeshRenderer> renderers)
    {
        var merged = new List<MeshRenderer>();
        var part = new List<MeshRenderer>();
        var vertices = 0;
        foreach (var renderer in renderers)
        {
            if (!renderer.SharedMesh.Alive())
                continue;
            var count = renderer.SharedMesh.VertexCount;
            if (count > BatchVertexLimit)
            {
                NLog.FatalError("An object with too many vertices is added for batching. It will be skipped.", renderer);
                continue;
            }

            // The part is closed before it would pass the limit. Of meshes with 30000, 25000 and
            // 10000 vertices, the first two make 55000; the third would make 65000, so it starts a
            // new part. The part can't be empty here, because a mesh that exceeds the limit alone
            // was skipped above.
            if (vertices + count > BatchVertexLimit)
            {
                merged.Add(Batch(part));
                part.Clear();
                vertices = 0;
            }

            part.Add(renderer);
            vertices += count;
        }

        if (part.Count > 0)
            merged.Add(Batch(part));
        return merged;
    }

    public virtual void CleanUp()
    {
        foreach (var renderer in batchDictionary.Values.SelectMany(group => group))
            EngineObject.Destroy(renderer.SceneObject);
        batchDictionary.Clear();
    }

    /// <summary>Combines the renderers into a new object.</summary>
    protected abstract MeshRenderer Batch(List<MeshRenderer> part);

    protected static MeshRenderer CreateMerged(List<MeshRenderer> part, Mesh mesh)
    {
        // The part must not be empty, since its first renderer supplies the name, material and
        // lightmap index.
        var first = part[0];
        var renderer = new SceneObject(first.SharedMaterial!.Name).AddComponent<MeshRenderer>();
        renderer.SharedMesh = mesh;
        renderer.SharedMaterial = first.SharedMaterial;
        renderer.LightmapIndex = first.LightmapIndex;
        return renderer;
    }

    /// <summary>Returns the position of a vertex in the scene's lightmap.</summary>
    protected static Vector2 LightmapPlace(Renderer renderer, ReadOnlySpan<Vector2> places, int vertex)
    {
        if (vertex >= places.Length)
            return default;
        var frame = renderer.LightmapScaleOffset;
        // The frame scales by x and y and shifts by z and w: with (0.5, 0.5, 0.25, 0), the place
        // (1, 1) becomes (0.75, 0.5).
        return new Vector2(frame.z + frame.x * places[vertex].x, frame.w + frame.y * places[vertex].y);
    }
}
