namespace Gloamcraft.Platform;

/// <summary>One pass of a mesh, with all data that the device needs to draw it.</summary>
internal struct DrawCommand
{
    /// <summary>Null for meshes that are drawn without a camera.</summary>
    public Renderer? Renderer;
    public Mesh Mesh;
    public Material Material;
    /// <summary>The shader of the material or its replacement.</summary>
    public Shader Shader;
    public ulong Variant;
    public int Pass;
    public Matrix4x4 ObjectToWorld;
    /// <summary>Replaces the state of the pass.</summary>
    public PassState? State;
}

/// <summary>The data that all commands of a camera share.</summary>
internal struct ViewSettings
{
    public RenderTarget Target;
    public Matrix4x4 WorldToCamera;
    public Matrix4x4 ViewProjection;
    public Vector3 CameraPosition;
}

/// <summary>A mesh or texture, of which the device keeps a copy.</summary>
internal interface IDrawable
{
    /// <summary>The device's copy. Only this property refers to it, so it is collected with its owner.</summary>
    object? DeviceMemory { get; set; }
}

/// <summary>Executes draw commands. Implementations draw with OpenGL or only record the commands.</summary>
internal abstract class GraphicsDevice : IDisposable
{
    /// <summary>True when the result isn't visible, so that the device may skip the work.</summary>
    public bool IsIdle { get; set; }

    /// <summary>The name that the driver reports.</summary>
    public virtual string Name => "";
    public virtual string Vendor => "";
    public virtual string Version => "";

    /// <summary>The number of meshes that are stored on the device.</summary>
    public int Meshes { get; set; }

    public int Textures { get; set; }

    /// <summary>Clears the colour, the depth or both.</summary>
    public abstract void Clear(RenderTarget target, Color? color, bool depth);

    /// <summary>
    /// Copies colour and depth between targets of the same size. The image can be shifted; edges that this leaves empty are
    /// copied without the shift.
    /// </summary>
    public abstract void Copy(RenderTarget from, RenderTarget to, int shiftX, int shiftY);

    public abstract void BeginView(in ViewSettings view);
    public abstract void Draw(in DrawCommand command);

    /// <summary>Reads the pixels of a target. The bottom row comes first.</summary>
    public abstract void ReadPixels(RenderTarget target, Span<Color32> pixels);

    /// <summary>Shows the logical screen in the window.</summary>
    public abstract void Present(RenderTarget screen);

    /// <summary>
    /// Releases the device's copy of a mesh or texture. This happens automatically when the object is collected.
    /// </summary>
    public abstract void Release(IDrawable resource);

    /// <summary>Releases memory that the driver keeps for earlier frames. It is called between two scenes.</summary>
    public virtual void ForgetPastFrames() { }

    public abstract void Dispose();
}
