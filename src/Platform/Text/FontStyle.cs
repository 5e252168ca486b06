namespace Gloamcraft.Platform;

/// <summary>A style that a font's files lack is drawn slanted or thickened.</summary>
[Flags]
public enum FontStyle
{
    Normal = 0,
    Bold = 1,
    Italic = 2,
    BoldAndItalic = Bold | Italic,
}
