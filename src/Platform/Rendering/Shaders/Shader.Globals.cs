namespace Gloamcraft.Platform;

public sealed partial class Shader
{
    /// <summary>
    /// Values for all materials without their own. They have priority over the defaults in the shader's header.
    /// </summary>
    internal static PropertyTable Globals { get; } = new();

    public static void SetGlobalFloat(string name, float value) => Globals.Set(ShaderProperty.Id(name), value);
    public static void SetGlobalVector(string name, Vector4 value) => Globals.Set(ShaderProperty.Id(name), value);
    public static void SetGlobalVectors(int id, ReadOnlySpan<Vector4> values) => Globals.Set(id, values);
    public static void SetGlobalColor(string name, Color value) =>
        SetGlobalVector(name, new Vector4(value.r, value.g, value.b, value.a));
    public static void SetGlobalTexture(string name, Texture? value) => Globals.Set(ShaderProperty.Id(name), value);
    public static void SetGlobalMatrix(string name, in Matrix4x4 value) => Globals.Set(ShaderProperty.Id(name), value);
}
