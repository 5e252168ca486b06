namespace Gloamcraft.Platform;

public sealed partial class Shader
{
    /// <summary>By the name in its file's head; null when there is none.</summary>
    [Shell] public static Shader? Find(string name) => null;
}
