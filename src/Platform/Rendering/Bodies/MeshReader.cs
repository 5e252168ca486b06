namespace Gloamcraft.Platform;

/// <summary>
/// Reads the bodies of a mesh file, and what arranges them:
/// <code>
/// &lt;Group pos rot scale&gt;      moves what is in it
/// &lt;Part name="Pine"&gt;         is drawn only where it is used
/// &lt;Use part="Pine"/&gt;         or mesh="path/of/another/file"; moved like a group
/// &lt;Repeat count="9"&gt;         see <see cref="MeshRepeat"/>; moved like a group
/// </code>
/// All of them, and every body, can be finished (<see cref="MeshFinish"/>), and get a twin by mirror="x" or "z". A body
/// that names no bone or no colour takes that of the nearest arrangement around it.
/// </summary>
internal sealed class MeshReader(Mesh mesh, MeshBuilder builder)
{
    private readonly Dictionary<string, ContentElement> parts = [];

    /// <summary>One for each repeating element, so that a part turns out differently at each of its uses.</summary>
    private readonly Dictionary<ContentElement, MeshRepeat> repeats = [];

    private string? bone;
    private ContentElement? coloured;

    public void ReadChildren(ContentElement parent)
    {
        foreach (var child in parent.Children)
            Read(child);
    }

    private void Read(ContentElement element)
    {
        if (element.Name == "Part")
        {
            parts[element["name"] ?? ""] = element;
            return;
        }

        ReadOnce(element);
        if (element["mirror"] is not { } axis)
            return;
        if (axis is not ("x" or "z"))
            element.Report($"A twin is mirrored in x or in z, not in '{axis}'.");
        var twin = builder.End;
        ReadOnce(element);
        builder.Move(twin, Matrix4x4.Scaling(axis == "x" ? new Vector3(-1, 1, 1) : new Vector3(1, 1, -1)));
    }

    private void ReadOnce(ContentElement element)
    {
        var (start, outer, bonesBefore) = (builder.End, (bone, coloured), mesh.Bones.Count);
        bone = element["bone"] ?? bone;
        coloured = element["color"] != null ? element : coloured;
        if (Arrange(element))
            builder.Move(start, Matrix4x4.Placement(element.Get("pos", Vector3.Zero),
                Quaternion.FromAngles(element.Get("rot", Vector3.Zero)), element.Get("scale", Vector3.One)));
        else if (!MeshBody.Add(builder, element, coloured ?? element))
            element.Report($"A mesh has no body '{element.Name}'.");

        var built = builder.End;
        MeshFinish.Apply(builder, element, start);
        if (mesh.Bones.Count > bonesBefore && builder.End != built)
            element.Report("Bodies on bones are made flat or rough one by one, not as a group.");
        var count = builder.Positions.Count - start.Vertex;
        if (bone != null && mesh.Bones.Count == bonesBefore)
            mesh.Hang(bone, start.Vertex, count);
        if (element["shape"] is { } shape)
            mesh.AddShape(shape, element, builder, start.Vertex, count);
        (bone, coloured) = outer;
    }

    /// <summary>False for an element that is no arrangement.</summary>
    private bool Arrange(ContentElement element)
    {
        switch (element.Name)
        {
            case "Group":
                ReadChildren(element);
                return true;
            case "Use":
                Use(element);
                return true;
            case "Repeat":
                if (!repeats.TryGetValue(element, out var repeat))
                    repeats[element] = repeat = new MeshRepeat(element);
                repeat.Add(builder, Read);
                return true;
            default:
                return false;
        }
    }

    private void Use(ContentElement element)
    {
        if (element.Get<Mesh>("mesh") is { } other)
        {
            builder.Add(other);
        }
        else if (element["part"] is { } name && parts.Remove(name, out var part))
        {
            // Unknown while it is read, so that a part that uses itself is a fault and not an endless round.
            ReadChildren(part);
            parts[name] = part;
        }
        else if (element["mesh"] == null)
        {
            element.Report($"There is no part '{element["part"]}' before this line.");
        }
    }
}
