using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// Reads the bodies of a mesh file and the elements that arrange them:
/// <code>
/// &lt;Group pos rot scale&gt;      transforms its content
/// &lt;Part name="Pine"&gt;         is only drawn where it is used
/// &lt;Use part="Pine"/&gt;         or mesh="path/of/another/file"; has the attributes of a group
///                          without="Frown Sword" omits meshes with these names that the other file uses
/// &lt;Repeat count="9"&gt;         see <see cref="MeshRepeat"/>; has the attributes of a group
/// </code>
/// All of them, and every body, can have the attributes of <see cref="MeshFinish"/>. mirror="x" or "z" adds a mirrored copy. If
/// the original is attached to a bone "R_…", its copy in x is attached to "L_…". Elements with fine="true" are only part of the
/// detailed mesh. Attributes that a body doesn't have are taken from the elements around it (<see cref="MeshScope"/>).
/// </summary>
internal sealed class MeshReader(Mesh mesh, MeshBuilder builder, bool closeUp)
{
    private readonly Dictionary<string, ContentElement> parts = [];

    /// <summary>
    /// The random state of each repeating element. It continues between uses, so that each use of a part looks different.
    /// </summary>
    private readonly Dictionary<ContentElement, MeshRepeat> repeats = [];

    private readonly MeshScope scope = new(closeUp);

    /// <summary>The elements whose mirrored copy in x is being read.</summary>
    private readonly HashSet<ContentElement> mirrored = [];

    /// <summary>Reads a file by its root element.</summary>
    public void ReadFile(ContentElement root)
    {
        scope.Elements.Insert(0, root);
        ReadChildren(root);
        scope.Elements.RemoveAt(0);
    }

    private void ReadChildren(ContentElement parent)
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

        if (!closeUp && element.Get("fine", false))
            return;
        ReadOnce(element);
        if (element["mirror"] is not { } axis)
            return;
        if (axis is not ("x" or "z"))
            element.Report($"A twin is mirrored in x or in z, not in '{axis}'.");
        var twin = builder.End;
        if (axis == "x")
            mirrored.Add(element);
        ReadOnce(element);
        mirrored.Remove(element);
        builder.Move(twin, Matrix4x4.Scaling(axis == "x" ? new Vector3(-1, 1, 1) : new Vector3(1, 1, -1)));
    }

    private void ReadOnce(ContentElement element)
    {
        var start = builder.End;
        var bonesBefore = mesh.Bones.Count;
        scope.Elements.Add(element);
        if (Arrange(element))
        {
            builder.Move(start, Matrix4x4.Placement(element.Get("pos", Vector3.Zero),
                Quaternion.FromAngles(element.Get("rot", Vector3.Zero)), element.Get("scale", Vector3.One)));
        }
        else if (!MeshBody.Add(builder, element, scope))
        {
            element.Report($"A mesh has no body '{element.Name}'.");
        }

        var built = builder.End;
        MeshFinish.Apply(builder, element, start);
        if (mesh.Bones.Count > bonesBefore && builder.End != built)
            element.Report("Bodies on bones are made rough one by one, not as a group.");
        var count = builder.Positions.Count - start.Vertex;
        if (mesh.Bones.Count == bonesBefore && Bone() is { } bone)
            mesh.AttachToBones(bone, start.Vertex, count);
        if (element["shape"] is { } shape)
            mesh.AddShape(shape, element, builder, start.Vertex, count);
        scope.Elements.RemoveAt(scope.Elements.Count - 1);
    }

    /// <summary>
    /// Returns the bone of the current body. The copy in x only changes to the other side's bone when the element with the bone
    /// is mirrored, and not only something attached to it.
    /// </summary>
    private string? Bone()
    {
        if (scope.Naming("bone") is not { } owner)
            return null;
        var name = owner["bone"]!;
        var changesSides = name.StartsWith("R_")
            && scope.Elements.TakeWhile(outer => outer != owner).Append(owner).Any(mirrored.Contains);
        return changesSides ? "L_" + name[2..] : name;
    }

    /// <summary>Returns false when the element isn't one that arranges others.</summary>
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
        if (IsLeftOut(element))
            return;
        if (element.Get<Mesh>("mesh") is { Source: { } file })
        {
            ReadFile(file);
        }
        else if (element["part"] is { } name && parts.Remove(name, out var part))
        {
            // The part is removed while it is read. So a part that uses itself is an error and not an endless recursion.
            ReadChildren(part);
            parts[name] = part;
        }
        else if (element["mesh"] == null)
        {
            element.Report($"There is no part '{element["part"]}' before this line.");
        }
    }

    private bool IsLeftOut(ContentElement element) => element["mesh"] is { } path
        && scope.Elements.Any(outer => outer != element && outer["without"]?.Split(' ').Contains(path.Split('/')[^1]) == true);
}
