namespace Gloamcraft.Client;

/// <summary>The horizontal position of the arrow on a hint.</summary>
public enum HorizontalAlignment
{
    Left = 0,
    Center = 1,
    Right = 2,
}
