namespace Gloamcraft.Platform;

/// <summary>If a font has no file for a style, its characters are slanted or thickened.</summary>
[Flags]
public enum FontStyle
{
    Normal = 0,
    Bold = 1,
    Italic = 2,
    BoldAndItalic = Bold | Italic,
}
