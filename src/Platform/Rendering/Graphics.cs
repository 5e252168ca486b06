namespace Gloamcraft.Platform;

/// <summary>Draws immediately without a camera.</summary>
public static class Graphics
{
    private static RenderTarget? target;

    /// <summary>The device that executes draw commands. Without a window, it only records them.</summary>
    internal static GraphicsDevice Device { get; set; } = new RecordingDevice();

    /// <summary>The name of the graphics card or software renderer. It is empty without a window.</summary>
    public static string DeviceName => Device.Name;
    public static string DeviceVendor => Device.Vendor;
    public static string DeviceVersion => Device.Version;
    public static string ApiName => "OpenGLCore";

    /// <summary>The capabilities of the shaders, on the scale that servers use to classify devices.</summary>
    public static int ShaderLevel => 35;

    /// <summary>In megabytes. 0 means unknown, because OpenGL can't report it.</summary>
    public static int MemorySize => 0;

    /// <summary>The target of <see cref="DrawNow(Mesh, Material, in Matrix4x4, int)"/>, or null for the logical screen.</summary>
    public static RenderTarget? Target
    {
        get => target.OrNull();
        set => target = value;
    }

    private static RenderTarget CurrentTarget => Target ?? Screen.Target;

    /// <summary>
    /// Draws a mesh immediately to <see cref="Target"/>. After the transformation, the visible coordinates are from -1 to 1.
    /// </summary>
    public static void DrawNow(Mesh mesh, Material material, in Matrix4x4 matrix, int pass = 0) =>
        DrawNow(CurrentTarget, mesh, material, matrix, pass);

    /// <summary>
    /// Copies a texture to a target with a pass of a material, which gets the texture as "_MainTex". A null target means the
    /// logical screen.
    /// </summary>
    public static void Blit(Texture source, RenderTarget? target, Material? material = null, int pass = 0)
    {
        material ??= BuiltIn.CopyMaterial;
        material.MainTexture = source;
        DrawNow(target.OrNull() ?? Screen.Target, BuiltIn.FullQuad, material, Matrix4x4.Identity, pass);
    }

    private static void DrawNow(RenderTarget into, Mesh mesh, Material material, in Matrix4x4 matrix, int pass)
    {
        Device.BeginView(
            new ViewSettings { Target = into, WorldToCamera = Matrix4x4.Identity, ViewProjection = Matrix4x4.Identity });
        Device.Draw(new DrawCommand
        {
            Mesh = mesh,
            Material = material,
            Shader = material.Shader,
            Variant = material.Variant,
            Pass = pass,
            ObjectToWorld = matrix,
        });
    }
}
