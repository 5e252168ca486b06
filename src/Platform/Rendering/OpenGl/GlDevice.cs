using Silk.NET.OpenGL;

namespace Gloamcraft.Platform;

/// <summary>Draws with OpenGL 3.3 in the context of the window.</summary>
internal sealed partial class GlDevice : GraphicsDevice
{
    /// <summary>
    /// The number of vertices after which the commands are flushed. A software renderer only starts to render after a flush, so
    /// this allows its threads to work in parallel with this one.
    /// </summary>
    private const int VerticesPerFlush = 30000;

    /// <summary>Higher than the number of flushes that can be pending in the largest frame.</summary>
    private const int MaxPendingFlushes = 24;

    private readonly GL gl = GlLoader.Load();
    private readonly System.Collections.Concurrent.ConcurrentQueue<GlResource> abandoned = new();
    private readonly Dictionary<(ShaderSource, int Pass, ulong Variant), GlProgram?> programs = [];
    private readonly HashSet<ShaderSource> reported = [];
    private ViewSettings view;
    private int unflushedVertices;

    public GlDevice()
    {
        gl.FrontFace(FrontFaceDirection.CW);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
    }

    public GL Gl => gl;
    public UnusedPictures UnusedPictures { get; } = new();

    public override string Name => field ??= gl.GetStringS(StringName.Renderer);
    public override string Vendor => field ??= gl.GetStringS(StringName.Vendor);
    public override string Version => field ??= gl.GetStringS(StringName.Version);

    /// <summary>Schedules memory without an owner for release. It may be called on any thread.</summary>
    public void Abandon(GlResource memory) => abandoned.Enqueue(memory);

    public override void Clear(RenderTarget target, Color? color, bool depth)
    {
        if (IsIdle)
            return;
        TextureOf(target).BindTarget(target);
        ClearBufferMask mask = 0;
        if (color is { } c)
        {
            gl.ColorMask(true, true, true, true);
            gl.ClearColor(c.r, c.g, c.b, c.a);
            mask |= ClearBufferMask.ColorBufferBit;
        }
        if (depth)
        {
            gl.DepthMask(true);
            mask |= ClearBufferMask.DepthBufferBit;
        }
        gl.Clear(mask);
    }

    public override void Copy(RenderTarget from, RenderTarget to, int shiftX, int shiftY)
    {
        TextureOf(from).BindSource(from);
        TextureOf(to).BindCopyTarget(to, TextureOf(from));
        gl.ColorMask(true, true, true, true);
        gl.DepthMask(true);
        var width = from.PixelWidth;
        var height = from.PixelHeight;
        var bareX = Math.Abs(shiftX);
        var bareY = Math.Abs(shiftY);
        CopyArea(shiftX > 0 ? 0 : width - bareX, 0, bareX, height, 0, 0);
        CopyArea(0, shiftY > 0 ? 0 : height - bareY, width, bareY, 0, 0);
        CopyArea(Math.Max(-shiftX, 0), Math.Max(-shiftY, 0), width - bareX, height - bareY, shiftX, shiftY);
    }

    public override void BeginView(in ViewSettings settings)
    {
        view = settings;
        TextureOf(view.Target).BindTarget(view.Target);
    }

    public override void Draw(in DrawCommand command)
    {
        var pass = command.Shader.Source.Passes[command.Pass];
        var program = ProgramOf(command.Shader.Source, command.Pass, command.Variant)
            ?? ProgramOf(BuiltIn.MagentaShader.Source, 0, 0)!;
        if (IsIdle)
            return;
        gl.UseProgram(program.Handle);
        SendMatrix(program.ObjectToWorld, command.ObjectToWorld);
        SendMatrix(program.ViewProjection, view.ViewProjection);
        SendMatrix(program.WorldToCamera, view.WorldToCamera);
        if (program.CameraPosition >= 0)
            gl.Uniform3(program.CameraPosition, view.CameraPosition.x, view.CameraPosition.y, view.CameraPosition.z);
        SendUniforms(program, command);
        // Mirroring reverses the order of vertices, so front and back faces are exchanged.
        Apply(command.State ?? pass.State, command.ObjectToWorld.Mirrors);
        MeshOf(command.Mesh).Bind(command.Mesh);
        DrawTriangles(command.Mesh.Triangles.Length, command.Mesh.VertexCount);
    }

    public override void ReadPixels(RenderTarget target, Span<Color32> pixels)
    {
        if (pixels.Length < target.PixelWidth * target.PixelHeight)
            throw new ArgumentException("There is not enough room for the pixels.", nameof(pixels));
        TextureOf(target).BindSource(target);
        gl.ReadPixels(0, 0, (uint)target.PixelWidth, (uint)target.PixelHeight, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
    }

    public override void Present(RenderTarget screen)
    {
        FreeAbandoned();
        NativeHeap.TrimAfterLoading();
        if (Camera.SkipsScreen)
        {
            // Without a swap, the commands must be flushed. Otherwise the driver would keep the textures that the other cameras
            // have used.
            gl.Flush();
            return;
        }
        UnusedPictures.Release();
        TextureOf(screen).BindSource(screen);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        gl.ColorMask(true, true, true, true);
        var shown = Screen.ShownAt(Window.PixelWidth, Window.PixelHeight);
        if (shown.x >= 0.5f || shown.y >= 0.5f)
        {
            gl.ClearColor(0, 0, 0, 1);
            gl.Clear(ClearBufferMask.ColorBufferBit);
        }
        gl.BlitFramebuffer(0, 0, screen.PixelWidth, screen.PixelHeight,
            (int)MathF.Round(shown.x), (int)MathF.Round(shown.y), (int)MathF.Round(shown.XMax), (int)MathF.Round(shown.YMax),
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
    }

    public override void Release(IDrawable resource)
    {
        if (resource.DeviceMemory is GlResource memory && memory.BelongsTo(this))
            memory.Dispose();
        resource.DeviceMemory = null;
    }

    /// <summary>
    /// Makes a software renderer release the textures of earlier frames. It has a command list for each pending flush, which
    /// keeps its textures until it is used again. After a frame with many flushes, this could keep a whole battle's textures in
    /// memory. So every list gets a new command that draws nothing visible.
    /// </summary>
    public override void ForgetPastFrames()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.ColorMask(true, true, true, true);
        gl.ClearColor(0, 0, 0, 1);
        for (var i = 0; i < MaxPendingFlushes; i++)
        {
            gl.Clear(ClearBufferMask.ColorBufferBit);
            gl.Flush();
        }
    }

    /// <summary>Everything else is released with the window's context.</summary>
    public override void Dispose() => gl.Dispose();

    private void CopyArea(int x, int y, int width, int height, int shiftX, int shiftY) => gl.BlitFramebuffer(
        x, y, x + width, y + height, x + shiftX, y + shiftY, x + width + shiftX, y + height + shiftY,
        ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit, BlitFramebufferFilter.Nearest);

    private void FreeAbandoned()
    {
        while (abandoned.TryDequeue(out var memory))
            memory.Dispose();
    }

    private unsafe void DrawTriangles(int count, int vertices)
    {
        // A software renderer doesn't have to search for the range of the indices when it is given.
        gl.DrawRangeElements(
            PrimitiveType.Triangles, 0, (uint)Math.Max(vertices - 1, 0), (uint)count, DrawElementsType.UnsignedInt, null);
        if ((unflushedVertices += count) < VerticesPerFlush)
            return;
        gl.Flush();
        unflushedVertices = 0;
    }

    private GlMesh MeshOf(IDrawable mesh)
    {
        if (mesh.DeviceMemory is not GlMesh known || !known.BelongsTo(this))
            mesh.DeviceMemory = known = new GlMesh(this);
        return known;
    }

    private GlTexture TextureOf(IDrawable texture)
    {
        if (texture.DeviceMemory is not GlTexture known || !known.BelongsTo(this))
            texture.DeviceMemory = known = new GlTexture(this);
        return known;
    }

    /// <summary>
    /// Returns the program, which is compiled when it is first used. Returns null when it is invalid. This is reported once per
    /// shader.
    /// </summary>
    private GlProgram? ProgramOf(ShaderSource source, int pass, ulong variant)
    {
        if (programs.TryGetValue((source, pass, variant), out var program))
            return program;
        program = GlProgram.Compile(gl, source, source.Passes[pass], variant, out var error);
        programs[(source, pass, variant)] = program;
        if (program == null && reported.Add(source))
            EngineLog.Error($"The shader '{source.Name}' ({source.File}) does not compile and is drawn in magenta:\n{error}");
        return program;
    }
}
