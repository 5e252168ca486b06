namespace Gloamcraft.Platform;

/// <summary>Drawing at once, outside the cameras.</summary>
public static class Graphics
{
    private static RenderTarget? target;

    /// <summary>What carries drawing out. Without a window it only records.</summary>
    internal static GraphicsDevice Device { get; set; } = new RecordingDevice();

    /// <summary>The name of the graphics card, or of the software that stands in for one; empty without a window.</summary>
    public static string DeviceName => Device.Name;
    public static string DeviceVendor => Device.Vendor;
    public static string DeviceVersion => Device.Version;
    public static string ApiName => "OpenGLCore";

    /// <summary>What its shaders can do, on the scale by which servers tell devices apart.</summary>
    public static int ShaderLevel => 35;

    /// <summary>Megabytes; 0 when unavailable, as it is to plain OpenGL.</summary>
    public static int MemorySize => 0;

    /// <summary>What meshes drawn at once go into; null for the logical screen.</summary>
    public static RenderTarget? Target
    {
        get => target.OrNull();
        set => target = value;
    }

    private static RenderTarget CurrentTarget => Target ?? Screen.Target;

    /// <summary>Draws one mesh at once into <see cref="Target"/>; its coordinates run from -1 to 1 after the matrix.</summary>
    public static void DrawNow(Mesh mesh, Material material, in Matrix4x4 matrix, int pass = 0) =>
        DrawNow(CurrentTarget, mesh, material, matrix, pass);

    /// <summary>
    /// Copies a picture into a target (null: the logical screen) through a pass of a material, which sees it as "_MainTex".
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
