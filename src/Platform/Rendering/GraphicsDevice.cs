namespace Gloamcraft.Platform;

/// <summary>One pass of one mesh, with everything that a device needs to draw it.</summary>
internal struct DrawCommand
{
    /// <summary>Null for meshes drawn at once.</summary>
    public Renderer? Renderer;
    public Mesh Mesh;
    public Material Material;
    /// <summary>The material's own, or the one that replaces it.</summary>
    public Shader Shader;
    public ulong Variant;
    public int Pass;
    public Matrix4x4 ObjectToWorld;
    /// <summary>In place of the pass's own.</summary>
    public PassState? State;
}

/// <summary>What the commands of one camera share.</summary>
internal struct ViewSettings
{
    public RenderTarget Target;
    public Matrix4x4 WorldToCamera;
    public Matrix4x4 ViewProjection;
    public Vector3 CameraPosition;
}

/// <summary>What a device keeps a copy of: meshes and textures.</summary>
internal interface IDrawable
{
    /// <summary>The device's copy, for the device alone. Nobody else refers to it, so it is collected with its owner.</summary>
    object? DeviceMemory { get; set; }
}

/// <summary>Carries drawing out. Everything above it is the same with and without pixels.</summary>
internal abstract class GraphicsDevice : IDisposable
{
    /// <summary>Nobody will look at what is drawn now: a device may save itself the work.</summary>
    public bool IsIdle { get; set; }

    /// <summary>As its driver calls it.</summary>
    public virtual string Name => "";
    public virtual string Vendor => "";
    public virtual string Version => "";

    /// <summary>How many it keeps a copy of.</summary>
    public int Meshes { get; set; }

    public int Textures { get; set; }

    /// <summary>Fills the colour, resets the depth, or both.</summary>
    public abstract void Clear(RenderTarget target, Color? color, bool depth);

    /// <summary>Colour and depth, between targets of one size. The edges that a shift leaves bare are copied unshifted.</summary>
    public abstract void Copy(RenderTarget from, RenderTarget to, int shiftX, int shiftY);

    public abstract void BeginView(in ViewSettings view);
    public abstract void Draw(in DrawCommand command);

    /// <summary>Reads a target's pixels, bottom row first.</summary>
    public abstract void ReadPixels(RenderTarget target, Span<Color32> pixels);

    /// <summary>Shows the logical screen in the window.</summary>
    public abstract void Present(RenderTarget screen);

    /// <summary>
    /// Gives back what the device keeps for a mesh or a texture. It does so by itself for those that are collected.
    /// </summary>
    public abstract void Release(IDrawable resource);

    /// <summary>Between two scenes: the driver shall not hold on to what earlier frames have drawn with.</summary>
    public virtual void ForgetPastFrames() { }

    public abstract void Dispose();
}
