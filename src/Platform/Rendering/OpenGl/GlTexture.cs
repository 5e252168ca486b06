using Silk.NET.OpenGL;

namespace Gloamcraft.Platform;

/// <summary>A texture on the device, and the frame buffer around it when it is drawn into.</summary>
internal sealed class GlTexture : IDisposable
{
    private readonly GL gl;
    private readonly uint texture;
    private uint frameBuffer;
    private uint depthBuffer;
    private GlSamples? samples;
    private int version = -1;
    private int width, height;
    private (TextureWrap, TextureFilter, bool, int) settings = ((TextureWrap)(-1), default, default, default);

    public GlTexture(GL gl)
    {
        this.gl = gl;
        texture = gl.GenTexture();
    }

    public void Bind(Texture source)
    {
        source.Prepare();
        samples?.Resolve(frameBuffer);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        if (source is RenderTarget target)
        {
            if (frameBuffer == 0)
                CreateTarget(target);
        }
        else if (version != source.Version)
        {
            Send(source);
        }
        if (settings != (source.Wrap, source.Filter, source.Mipmaps, Quality.TextureReduction))
            Configure(source);
    }

    /// <summary>Makes it what is drawn into.</summary>
    public void BindTarget(RenderTarget target)
    {
        if (frameBuffer == 0 || width != target.PixelWidth || height != target.PixelHeight)
            CreateTarget(target);
        if (samples != null)
            samples.Bind();
        else
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, frameBuffer);
        gl.Viewport(0, 0, (uint)width, (uint)height);
    }

    /// <summary>Makes it what pixels are read from.</summary>
    public void BindSource(RenderTarget target)
    {
        BindTarget(target);
        samples?.Resolve(frameBuffer);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frameBuffer);
    }

    public void Dispose()
    {
        DeleteTarget();
        gl.DeleteTexture(texture);
    }

    private void Send(Texture source)
    {
        version = source.Version;
        ReadOnlySpan<Color32> pixels = source.Pixels;
        if (pixels.IsEmpty)
            return;
        if (width != source.PixelWidth || height != source.PixelHeight)
        {
            (width, height) = (source.PixelWidth, source.PixelHeight);
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        }
        else if (source.DirtyTo > source.DirtyFrom)
        {
            int rows = source.DirtyTo - source.DirtyFrom;
            gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, source.DirtyFrom, (uint)width, (uint)rows,
                PixelFormat.Rgba, PixelType.UnsignedByte, pixels.Slice(source.DirtyFrom * width, rows * width));
        }
        source.MarkClean();
        if (source.Mipmaps)
            gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    private void Configure(Texture source)
    {
        settings = (source.Wrap, source.Filter, source.Mipmaps, Quality.TextureReduction);
        int wrap = (int)(source.Wrap == TextureWrap.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge);
        GLEnum filter = source.Filter == TextureFilter.Nearest ? GLEnum.Nearest : GLEnum.Linear;
        bool mipmaps = source.Mipmaps && source is not RenderTarget;
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter,
            (int)(mipmaps ? GLEnum.LinearMipmapLinear : filter));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, mipmaps ? source.MipmapLevels : 0);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureBaseLevel,
            mipmaps ? Math.Min(Quality.TextureReduction, source.MipmapLevels) : 0);
        if (mipmaps)
            gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    private unsafe void CreateTarget(RenderTarget target)
    {
        DeleteTarget();
        (width, height) = (target.PixelWidth, target.PixelHeight);
        var format = target.IsDepthPicture ? InternalFormat.DepthComponent24 : InternalFormat.Rgba8;
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)width, (uint)height, 0,
            target.IsDepthPicture ? PixelFormat.DepthComponent : PixelFormat.Rgba,
            target.IsDepthPicture ? PixelType.UnsignedInt : PixelType.UnsignedByte, null);
        Configure(target);
        frameBuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frameBuffer);
        var place = target.IsDepthPicture ? FramebufferAttachment.DepthAttachment : FramebufferAttachment.ColorAttachment0;
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, place, TextureTarget.Texture2D, texture, 0);
        if (target.IsDepthPicture)
        {
            gl.DrawBuffer(DrawBufferMode.None);
            gl.ReadBuffer(ReadBufferMode.None);
        }
        else if (target.DepthBits > 0)
        {
            depthBuffer = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, depthBuffer);
            gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.DepthComponent24, (uint)width, (uint)height);
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment,
                RenderbufferTarget.Renderbuffer, depthBuffer);
        }
        GLEnum status = gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        if (status != GLEnum.FramebufferComplete)
            Host.LogError($"The render target '{target.Name}' ({width} x {height}) could not be made: {status}.");
        if (target.Samples > 1 && !target.IsDepthPicture)
            samples = new GlSamples(gl, width, height, target.Samples, target.DepthBits > 0);
        target.IsCreated = true;
    }

    private void DeleteTarget()
    {
        if (frameBuffer == 0)
            return;
        samples?.Dispose();
        samples = null;
        gl.DeleteFramebuffer(frameBuffer);
        if (depthBuffer != 0)
            gl.DeleteRenderbuffer(depthBuffer);
        frameBuffer = depthBuffer = 0;
    }
}
