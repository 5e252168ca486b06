namespace Gloamcraft.Platform;

/// <summary>
/// The elements around a body of a mesh file. If a body doesn't have one of the attributes bone, color, low and flat, that of the
/// nearest element is used. A colour can be a name that one of these elements defines, such as color="skin" inside
/// skin="#ffcfa4", so that several figures can use the same part. The colour "side" is replaced by the colour of the team when
/// the mesh is drawn.
/// </summary>
internal sealed class MeshScope(bool isCloseUp)
{
    private const int MaxNameReferences = 8;

    /// <summary>Shaders recognise this colour by its alpha of 0.</summary>
    private static readonly Color Side = new(1, 1, 1, 0);

    public bool IsCloseUp => isCloseUp;

    /// <summary>
    /// The elements from the outermost to the nearest. The root of a used file comes first, so that the file that uses it has
    /// priority.
    /// </summary>
    public List<ContentElement> Elements { get; } = [];

    /// <summary>Returns the nearest element that has the attribute.</summary>
    public ContentElement? Naming(string attribute) => Elements.FindLast(element => element[attribute] != null);

    public Color? ColorOf(string name)
    {
        if (Naming(name) is not { } element)
            return null;
        for (var i = 0; i < MaxNameReferences && element[name] is { } meant && Naming(meant) is { } explaining; i++)
        {
            element = explaining;
            name = meant;
        }
        return element[name] == "side" ? Side : element.Get(name, Color.White).WithAlpha(1);
    }
}
