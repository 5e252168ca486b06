using Silk.NET.OpenGL;

namespace Gloamcraft.Platform;

/// <summary>
/// Device memory of a mesh or texture, which has the only reference to it. When the owner is collected, the memory is put into a
/// queue, because it can only be released on the main thread.
/// </summary>
internal abstract class GlResource : IDisposable
{
    protected GlResource(GlDevice device)
    {
        Device = device;
        Count(1);
    }

    protected GlDevice Device { get; }
    protected GL Gl => Device.Gl;

    ~GlResource() => Device.Abandon(this);

    /// <summary>Returns false for memory that belongs to the device of an earlier window.</summary>
    public bool BelongsTo(GlDevice other) => Device == other;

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
            Device.Textures += change;
        else
            Device.Meshes += change;
    }
}
