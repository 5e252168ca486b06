namespace Gloamcraft.Platform;

/// <summary>
/// The elements around a body of a mesh file. What the body does not say itself (bone, color, low, flat), the nearest of them
/// says. A colour may be a name that one of them explains, such as color="skin" inside skin="#ffcfa4": so one part serves many
/// figures. The colour "side" is filled in by whoever draws the mesh.
/// </summary>
internal sealed class MeshScope(bool isCloseUp)
{
    private const int MostNamesInARow = 8;

    /// <summary>Without alpha, by which shaders know it.</summary>
    private static readonly Color Side = new(1, 1, 1, 0);

    public bool IsCloseUp => isCloseUp;

    /// <summary>The nearest last. The root of a used file stands first, so that it says only what its user leaves open.</summary>
    public List<ContentElement> Elements { get; } = [];

    /// <summary>The nearest one that has the attribute.</summary>
    public ContentElement? Naming(string attribute) => Elements.FindLast(element => element[attribute] != null);

    public Color? ColorOf(string name)
    {
        if (Naming(name) is not { } element)
            return null;
        for (var i = 0; i < MostNamesInARow && element[name] is { } meant && Naming(meant) is { } explaining; i++)
            (element, name) = (explaining, meant);
        return element[name] == "side" ? Side : element.Get(name, Color.White).WithAlpha(1);
    }
}
