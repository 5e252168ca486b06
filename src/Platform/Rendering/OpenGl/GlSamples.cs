using Silk.NET.OpenGL;

namespace Gloamcraft.Platform;

/// <summary>Multisampled buffers for anti-aliasing. They are converted to normal pixels when these are needed.</summary>
internal sealed class GlSamples : IDisposable
{
    private readonly GL gl;
    private readonly int width, height;
    private readonly uint frameBuffer, color, depth;
    private bool drawnInto;

    public GlSamples(GL gl, int width, int height, int samples, bool withDepth, InternalFormat format)
    {
        this.gl = gl;
        this.width = width;
        this.height = height;
        samples = Math.Min(samples, gl.GetInteger((GetPName)GLEnum.MaxSamples));
        frameBuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frameBuffer);
        color = Attach(FramebufferAttachment.ColorAttachment0, format, samples);
        if (withDepth)
            depth = Attach(FramebufferAttachment.DepthAttachment, InternalFormat.DepthComponent24, samples);
    }

    public void Bind()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frameBuffer);
        drawnInto = true;
    }

    /// <summary>Copies the image to a frame buffer with normal pixels. The current draw target stays bound.</summary>
    public void Resolve(uint plain)
    {
        if (!drawnInto)
            return;
        drawnInto = false;
        var current = (uint)gl.GetInteger(GetPName.DrawFramebufferBinding);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frameBuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, plain);
        gl.BlitFramebuffer(
            0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, current);
    }

    public void Dispose()
    {
        gl.DeleteFramebuffer(frameBuffer);
        gl.DeleteRenderbuffer(color);
        if (depth != 0)
            gl.DeleteRenderbuffer(depth);
    }

    private uint Attach(FramebufferAttachment place, InternalFormat format, int samples)
    {
        var buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)samples, format, (uint)width, (uint)height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
        return buffer;
    }
}
