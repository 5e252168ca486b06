/*
 * Each part becomes one mesh in world coordinates, whose second set of texture coordinates is
 * recomputed to fit the scene's lightmap.
 */
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Combines meshes with the engine's function. The source objects are destroyed with their children.</summary>
public sealed class BatchStatic(SceneObject container) : BatchBase(container)
{
    protected override MeshRenderer Batch(List<MeshRenderer> part)
    {
        var places = new List<Vector2>();
        foreach (var source in part)
        {
            source.SceneObject.Active = false;
            for (var i = 0; i < source.SharedMesh!.VertexCount; i++)
                places.Add(LightmapPlace(source, source.SharedMesh.TexCoords(1), i));
        }

        var mesh = new Mesh();
        // The sources must be combined in the same order in which the loop filled the places,
        // because entry n of that list belongs to vertex n of the combined mesh.
        mesh.Combine([.. part.Select(source => new MeshPart(source.SharedMesh!, source.Transform.LocalToWorld))]);
        mesh.SetTexCoords(1, places.ToArray());
        var merged = CreateMerged(part, mesh);
        merged.SceneObject.Layer = part[0].SceneObject.Layer;
        return merged;
    }
}
