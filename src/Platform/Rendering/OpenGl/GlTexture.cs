using Silk.NET.OpenGL;

namespace Gloamcraft.Platform;

/// <summary>A texture on the device. If it is a render target, it also has a frame buffer.</summary>
internal sealed class GlTexture : GlResource
{
    private uint frameBuffer;
    private uint depthBuffer;
    private GlSamples? samples;
    private int version = -1;
    private int width, height;
    private (TextureWrap, TextureFilter, bool, int, bool) settings = ((TextureWrap)(-1), default, default, default, default);

    public GlTexture(GlDevice device) : base(device) => Handle = Gl.GenTexture();

    public uint Handle { get; }

    /// <summary>Whether the texture was drawn since this was last set to false.</summary>
    public bool WasUsed { get; set; }

    public void Bind(Texture source)
    {
        WasUsed = true;
        source.Prepare();
        samples?.Resolve(frameBuffer);
        Gl.BindTexture(TextureTarget.Texture2D, Handle);
        if (source is RenderTarget target && frameBuffer == 0)
            CreateTarget(target);
        var isNew = source is not RenderTarget && version != source.Version;
        if (!isNew && settings == SettingsOf(source))
            return;
        // This must come first, so that the driver knows how many mipmap levels to allocate.
        Configure(source);
        if (isNew)
            Send(source);
        if (HasMipmaps(source))
            MakeMipmaps(source);
    }

    /// <summary>Binds the texture as the draw target.</summary>
    public void BindTarget(RenderTarget target)
    {
        if (frameBuffer == 0 || width != target.PixelWidth || height != target.PixelHeight)
            CreateTarget(target);
        if (samples != null)
            samples.Bind();
        else
            Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frameBuffer);
        Gl.Viewport(0, 0, (uint)width, (uint)height);
    }

    /// <summary>Binds the texture as the source for reading pixels.</summary>
    public void BindSource(RenderTarget target)
    {
        BindTarget(target);
        samples?.Resolve(frameBuffer);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frameBuffer);
    }

    /// <summary>Binds this texture as the draw target and another one as the source.</summary>
    public void BindCopyTarget(RenderTarget target, GlTexture source)
    {
        BindTarget(target);
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, source.frameBuffer);
    }

    protected override void Free()
    {
        DeleteTarget();
        Gl.DeleteTexture(Handle);
    }

    private void Send(Texture source)
    {
        var isFirst = version < 0;
        version = source.Version;
        var pixels = source.Pixels;
        if (pixels.IsEmpty)
            return;
        if (width != source.PixelWidth || height != source.PixelHeight)
        {
            width = source.PixelWidth;
            height = source.PixelHeight;
            using var room = NativeHeap.ForAPicture(4L * pixels.Length);
            Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        }
        else if (source.DirtyTo > source.DirtyFrom)
        {
            var rows = source.DirtyTo - source.DirtyFrom;
            Gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, source.DirtyFrom, (uint)width, (uint)rows,
                PixelFormat.Rgba, PixelType.UnsignedByte, pixels.Slice(source.DirtyFrom * width, rows * width));
        }
        source.MarkClean();
        if (isFirst)
            Device.UnusedPictures.Add(source);
    }

    private static (TextureWrap, TextureFilter, bool, int, bool) SettingsOf(Texture source) =>
        (source.Wrap, source.Filter, source.Mipmaps, Quality.TextureReduction, Quality.BlendsSizes);

    private static bool HasMipmaps(Texture source) => source.Mipmaps && source is not RenderTarget;

    private void Configure(Texture source)
    {
        settings = SettingsOf(source);
        var wrap = (int)(source.Wrap == TextureWrap.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge);
        var filter = source.Filter == TextureFilter.Nearest ? GLEnum.Nearest : GLEnum.Linear;
        var mipmaps = HasMipmaps(source);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, wrap);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, wrap);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)filter);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter,
            (int)(!mipmaps ? filter : Quality.BlendsSizes ? GLEnum.LinearMipmapLinear : GLEnum.LinearMipmapNearest));
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, mipmaps ? source.MipmapLevels : 0);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureBaseLevel, 0);
    }

    /// <summary>Creates the mipmaps from the largest level, even if a smaller one is used for drawing.</summary>
    private void MakeMipmaps(Texture source)
    {
        Gl.GenerateMipmap(TextureTarget.Texture2D);
        Gl.TexParameter(
            TextureTarget.Texture2D, TextureParameterName.TextureBaseLevel,
            Math.Min(Quality.TextureReduction, source.MipmapLevels));
    }

    private unsafe void CreateTarget(RenderTarget target)
    {
        DeleteTarget();
        width = target.PixelWidth;
        height = target.PixelHeight;
        var color = target.IsDeep ? InternalFormat.Rgba16f : InternalFormat.Rgba8;
        var format = target.IsDepthPicture ? InternalFormat.DepthComponent24 : color;
        Gl.BindTexture(TextureTarget.Texture2D, Handle);
        Configure(target);
        Gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)width, (uint)height, 0,
            target.IsDepthPicture ? PixelFormat.DepthComponent : PixelFormat.Rgba,
            target.IsDepthPicture ? PixelType.UnsignedInt : PixelType.UnsignedByte, null);
        frameBuffer = Gl.GenFramebuffer();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frameBuffer);
        var place = target.IsDepthPicture ? FramebufferAttachment.DepthAttachment : FramebufferAttachment.ColorAttachment0;
        Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, place, TextureTarget.Texture2D, Handle, 0);
        if (target.IsDepthPicture)
        {
            Gl.DrawBuffer(DrawBufferMode.None);
            Gl.ReadBuffer(ReadBufferMode.None);
        }
        else if (target.DepthBits > 0)
        {
            depthBuffer = Gl.GenRenderbuffer();
            Gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, depthBuffer);
            Gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.DepthComponent24, (uint)width, (uint)height);
            Gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment,
                RenderbufferTarget.Renderbuffer, depthBuffer);
        }
        var status = Gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        if (status != GLEnum.FramebufferComplete)
            EngineLog.Error($"The render target '{target.Name}' ({width} x {height}) could not be made: {status}.");
        if (target.Samples > 1 && !target.IsDepthPicture)
            samples = new GlSamples(Gl, width, height, target.Samples, target.DepthBits > 0, color);
        target.IsCreated = true;
    }

    private void DeleteTarget()
    {
        if (frameBuffer == 0)
            return;
        samples?.Dispose();
        samples = null;
        Gl.DeleteFramebuffer(frameBuffer);
        if (depthBuffer != 0)
            Gl.DeleteRenderbuffer(depthBuffer);
        frameBuffer = depthBuffer = 0;
    }
}
