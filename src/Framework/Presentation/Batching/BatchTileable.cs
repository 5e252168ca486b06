/*
 * Each part is merged by appending its meshes to shared lists, from which a new mesh is then
 * filled. Positions are converted to world coordinates and indices are shifted to the place of
 * their mesh in the lists. Since the lists are reused for each part, only one Batch call may run
 * at a time. The inherited Build calls CleanUp after the last part.
 */
using System.Linq;
using System.Runtime.InteropServices;

namespace Gloamcraft.Framework;

/// <summary>Combines meshes by copying their vertices. The source objects stay, but lose their renderers.</summary>
public sealed class BatchTileable(SceneObject container) : BatchBase(container)
{
    /// <summary>
    /// The six vertex lists run in parallel: entry n of each describes vertex n, so they must
    /// always grow together.
    /// </summary>
    private readonly List<Vector3> positions = [];
    private readonly List<Vector3> normals = [];
    private readonly List<Vector4> tangents = [];
    private readonly List<Vector2> uvs = [];
    private readonly List<Vector2> uv2s = [];
    private readonly List<Color32> colors = [];
    private readonly List<int> indices = [];

    /// <summary>Removes the renderers, and destroys objects without other components or children.</summary>
    public override void CleanUp()
    {
        foreach (var renderer in batchDictionary.Values.SelectMany(group => group))
        {
            var source = renderer.SceneObject;
            // Anything besides a renderer or a transform, such as a collider or a script, counts
            // as a reason to keep the object.
            var others = source.GetComponents<Component>().Count(component => component is not (Renderer or Transform));
            if (others == 0 && source.Transform.ChildCount == 0)
                EngineObject.Destroy(source);
            else
                EngineObject.Destroy(renderer);
        }

        batchDictionary.Clear();
    }

    /// <summary>Reserves memory, so that the lists don't grow while meshes are combined.</summary>
    public void InitializeListSizes(int vertexCount, int indexCount)
    {
        // The lists are cleared for each part but keep their memory, so the counts need to cover
        // only the largest part, not the sum of all parts. Smaller values than the present
        // capacity change nothing.
        indices.EnsureCapacity(indexCount);
        positions.EnsureCapacity(vertexCount);
        normals.EnsureCapacity(vertexCount);
        tangents.EnsureCapacity(vertexCount);
        uvs.EnsureCapacity(vertexCount);
        uv2s.EnsureCapacity(vertexCount);
        colors.EnsureCapacity(vertexCount);
    }

    protected override MeshRenderer Batch(List<MeshRenderer> part)
    {
        positions.Clear();
        normals.Clear();
        tangents.Clear();
        uvs.Clear();
        uv2s.Clear();
        colors.Clear();
        indices.Clear();
        foreach (var source in part)
            Append(source, source.SharedMesh!);

        var mesh = new Mesh();
        // The spans look directly into the lists without copying them, so the lists must not be
        // changed until the mesh has been filled.
        mesh.SetPositions(CollectionsMarshal.AsSpan(positions));
        mesh.SetNormals(CollectionsMarshal.AsSpan(normals));
        mesh.SetTangents(CollectionsMarshal.AsSpan(tangents));
        mesh.SetTexCoords(0, CollectionsMarshal.AsSpan(uvs));
        mesh.SetTexCoords(1, CollectionsMarshal.AsSpan(uv2s));
        mesh.SetColors(CollectionsMarshal.AsSpan(colors));
        mesh.SetTriangles(CollectionsMarshal.AsSpan(indices));
        mesh.RecalculateBounds();
        return CreateMerged(part, mesh);
    }

    private void Append(MeshRenderer source, Mesh mesh)
    {
        // Taken before the loop adds vertices, this is the index that the mesh's vertex 0 gets in
        // the combined lists.
        var first = positions.Count;
        var place = source.Transform.LocalToWorld;
        var turn = source.Transform.Rotation;
        for (var i = 0; i < mesh.VertexCount; i++)
        {
            positions.Add(place.Point(mesh.Positions[i]));
            // Normals are directions, so they are only rotated, not moved. An attribute that the
            // mesh lacks is filled with a default for each vertex, which keeps the lists equally
            // long.
            normals.Add(i < mesh.Normals.Length ? turn * mesh.Normals[i] : default);
            tangents.Add(i < mesh.Tangents.Length ? mesh.Tangents[i] : default);
            uvs.Add(i < mesh.TexCoords().Length ? mesh.TexCoords()[i] : default);
            uv2s.Add(LightmapPlace(source, mesh.TexCoords(1), i));
            colors.Add(i < mesh.Colors.Length ? mesh.Colors[i] : Color32.White);
        }

        foreach (var index in mesh.Triangles)
            indices.Add(first + index);
    }
}
