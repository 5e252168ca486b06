namespace Gloamcraft.Platform;

/// <summary>
/// Records draw commands without drawing, for tests without a window. If there is another device, the commands are also passed to
/// it.
/// </summary>
internal sealed class RecordingDevice(GraphicsDevice? next = null) : GraphicsDevice
{
    private readonly List<DrawRecord> records = [];
    private ViewSettings view;

    /// <summary>The commands since the last call of <see cref="Forget"/>.</summary>
    public IReadOnlyList<DrawRecord> Records => records;

    public void Forget() => records.Clear();

    public override void Clear(RenderTarget target, Color? color, bool depth)
    {
        target.IsCreated = true;
        next?.Clear(target, color, depth);
    }

    public override void Copy(RenderTarget from, RenderTarget to, int shiftX, int shiftY) => next?.Copy(from, to, shiftX, shiftY);

    public override void BeginView(in ViewSettings settings)
    {
        view = settings;
        view.Target.IsCreated = true;
        next?.BeginView(settings);
    }

    public override void Draw(in DrawCommand command)
    {
        records.Add(new DrawRecord(command.Renderer, command.Mesh, command.Material, command.Shader, command.Variant,
            command.Pass, view.Target, command.ObjectToWorld, view.ViewProjection));
        next?.Draw(command);
    }

    public override void ReadPixels(RenderTarget target, Span<Color32> pixels)
    {
        if (next == null)
            pixels.Clear();
        else
            next.ReadPixels(target, pixels);
    }

    public override void Present(RenderTarget screen) => next?.Present(screen);
    public override void Release(IDrawable resource) => next?.Release(resource);
    public override void Dispose() => next?.Dispose();
}
