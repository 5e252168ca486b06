using Silk.NET.OpenGL;

namespace Gloamcraft.Platform;

/// <summary>
/// Memory of the device that belongs to a mesh or a texture, which alone refers to it. When that is collected, the memory
/// waits for the device, for only the main thread may give it back.
/// </summary>
internal abstract class GlResource : IDisposable
{
    private readonly GlDevice device;

    protected GlResource(GlDevice device)
    {
        this.device = device;
        Count(1);
    }

    protected GL Gl => device.Gl;

    ~GlResource() => device.Abandon(this);

    /// <summary>False for what an earlier window left behind.</summary>
    public bool BelongsTo(GlDevice other) => device == other;

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        Count(-1);
        Free();
    }

    protected abstract void Free();

    private void Count(int change)
    {
        if (this is GlTexture)
            device.Textures += change;
        else
            device.Meshes += change;
    }
}
