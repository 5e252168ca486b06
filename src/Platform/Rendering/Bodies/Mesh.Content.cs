using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>
/// Reads mesh files, which contain a list of simple bodies. A body can be attached to a bone and is then placed in the
/// coordinates of that bone.
/// </summary>
public sealed partial class Mesh : ICustomContent
{
    private readonly List<MeshBone> bones = [];
    private readonly List<MeshShape> shapes = [];
    private Mesh? closeUp;

    /// <summary>Each bone once, in the order of the file.</summary>
    internal List<string> BoneNames { get; } = [];

    internal List<string> ShapeNames { get; } = [];

    /// <summary>Says which vertices are attached to which bone. It is empty for meshes without bones.</summary>
    internal IReadOnlyList<MeshBone> Bones => bones;

    /// <summary>Blend shapes, which move vertices. Several can be combined.</summary>
    internal IReadOnlyList<MeshShape> Shapes => shapes;

    /// <summary>The root element of the mesh file, or null.</summary>
    internal ContentElement? Source { get; private set; }

    /// <summary>A version of the mesh with more details, for use near the camera.</summary>
    internal Mesh CloseUp => Source == null ? this : closeUp ??= new Mesh { Name = Name }.Build(Source, isCloseUp: true);

    void ICustomContent.ReadContent(ContentElement element) => Build(element, isCloseUp: false).Source = element;

    private Mesh Build(ContentElement element, bool isCloseUp)
    {
        var builder = new MeshBuilder();
        new MeshReader(this, builder, isCloseUp).ReadFile(element);
        SetPositions(CollectionsMarshal.AsSpan(builder.Positions));
        SetNormals(CollectionsMarshal.AsSpan(builder.Normals));
        SetColors(CollectionsMarshal.AsSpan(builder.Colors));
        SetTexCoords(0, CollectionsMarshal.AsSpan(builder.TexCoords));
        if (builder.Traits.Exists(traits => traits != default))
            SetTexCoords(MeshFinish.TraitsChannel, CollectionsMarshal.AsSpan(builder.Traits));
        SetTriangles(CollectionsMarshal.AsSpan(builder.Triangles));
        RecalculateBounds();
        return this;
    }

    /// <summary>
    /// Attaches vertices to a bone. Several bones in the form "A|B|C" get equal parts of the vertices. So each ring of a lathe
    /// can have its own bone, and the lathe can stretch.
    /// </summary>
    internal void AttachToBones(string names, int first, int count)
    {
        var each = names.Split('|');
        for (var i = 0; i < each.Length; i++)
        {
            var from = count * i / each.Length;
            var to = count * (i + 1) / each.Length;
            bones.Add(new MeshBone(IndexOf(BoneNames, each[i]), first + from, to - from));
        }
    }

    internal void AddShape(string name, ContentElement element, MeshBuilder builder, int first, int count) =>
        shapes.Add(MeshShape.Read(IndexOf(ShapeNames, name), element, builder, first, count));

    private static int IndexOf(List<string> names, string name)
    {
        if (!names.Contains(name))
            names.Add(name);
        return names.IndexOf(name);
    }
}

/// <summary>A range of vertices that is attached to a bone.</summary>
internal readonly record struct MeshBone(int Bone, int First, int Count);

/// <summary>The maximum movement of each vertex in a range.</summary>
internal sealed record MeshShape(int Index, int First, Vector3[] Offsets)
{
    /// <summary>Reads a blend shape. "to" moves the body, and "grow" scales it around its centre.</summary>
    public static MeshShape Read(int index, ContentElement element, MeshBuilder builder, int first, int count)
    {
        var shift = element.Get("to", Vector3.Zero);
        var grow = element.Get("grow", Vector3.One) - Vector3.One;
        var middle = element.Get("pos", Vector3.Zero);
        var offsets = new Vector3[count];
        for (var i = 0; i < count; i++)
        {
            var from = builder.Positions[first + i] - middle;
            offsets[i] = shift + new Vector3(from.x * grow.x, from.y * grow.y, from.z * grow.z);
        }

        return new MeshShape(index, first, offsets);
    }
}
