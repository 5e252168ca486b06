/*
 * Forwards each command to DefaultCommands, either to select a debug shader by name or to set a
 * number on a shader property. Show serves the opaque views by completing the shader's path, while
 * overdraw calls SetDebugShader itself because it alone asks for transparent rendering.
 */
namespace Gloamcraft.Framework;

/// <summary>Shows the scene with shaders that each visualise one property.</summary>
public static class ShaderCommands
{
    [ExecutableCommand]
    public static void DebugShaderOverdraw() => DefaultCommands.SetDebugShader("PBR/Debug/Overdraw", renderTransparent: true);

    [ExecutableCommand]
    public static void DebugShaderReflections() => Show("Reflections");

    [ExecutableCommand]
    public static void DebugShaderReflectionsPure() => Show("ReflectionsPure");

    [ExecutableCommand]
    public static void DebugShaderReflectionsRead() => Show("ReflectionsRead");

    [ExecutableCommand]
    public static void DebugShaderShadows() => Show("Shadows");

    [ExecutableCommand]
    public static void DebugShaderNormals() => Show("Normals");

    [ExecutableCommand]
    public static void DebugShaderSpecGloss() => Show("SpecGloss");

    [ExecutableCommand]
    public static void DebugShaderSpecular() => Show("Specular");

    /// <summary>
    /// Hands a number to a named property and selects no shader. The value isn't checked or clamped
    /// here.
    /// </summary>
    [ExecutableCommand]
    public static void DebugShaderSmoothness(float value) => DefaultCommands.DebugShaderPropertyFloat("_Smoothness", value);

    [ExecutableCommand]
    public static void DebugShaderReflectivity(float value) => DefaultCommands.DebugShaderPropertyFloat("_Reflectivity", value);

    /// <summary>
    /// The argument must be the last part of the shader's name: "Normals" asks for
    /// "PBR/Debug/Normals".
    /// </summary>
    private static void Show(string property) =>
        DefaultCommands.SetDebugShader("PBR/Debug/" + property, renderTransparent: false);
}
