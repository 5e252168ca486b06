namespace Gloamcraft.Platform;

/// <summary>
/// A picture of a sheet: its rectangle in pixels from the top left, the borders that keep their size when it is
/// stretched, and the margins that are drawn outside its nominal size.
/// </summary>
public sealed record SheetPicture(string Name, int X, int Y, int Width, int Height)
{
    public int BorderLeft, BorderRight, BorderTop, BorderBottom;
    public int ExpandLeft, ExpandRight, ExpandTop, ExpandBottom;
}

/// <summary>A folder of small pictures, packed into one texture when it is loaded, at the screen's height.</summary>
public sealed partial class Sheet : EngineObject
{
    [Shell] public Texture Texture => throw new InvalidOperationException("The sheet has not been packed.");

    /// <summary>The screen height for which the pictures were drawn.</summary>
    [Shell] public int ResolutionHeight => Screen.DefaultHeight;

    [Shell] public IReadOnlyList<SheetPicture> Pictures => [];
}
