namespace Gloamcraft.Client;

/// <summary>Where along a hint's width its arrow sits.</summary>
public enum HorizontalAlignment
{
    Left = 0,
    Center = 1,
    Right = 2,
}
