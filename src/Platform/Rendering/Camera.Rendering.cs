namespace Gloamcraft.Platform;

public sealed partial class Camera
{
    private const float OrthographicDistance = 1000;

    private static readonly Stack<DrawQueue> SpareQueues = [];
    private static readonly List<Camera> Ordered = [];
    private static readonly Comparison<Camera> ByDepth = (a, b) =>
    {
        var difference = a.depth.CompareTo(b.depth);
        return difference == 0 ? a.InstanceId.CompareTo(b.InstanceId) : difference;
    };

    private readonly DrawQueue scenery = new();
    private FrozenScenery? frozen;
    private (Shader? Shader, string Tag) frameReplacement = (null, "");

    /// <summary>
    /// Whether cameras skip the rendering to the screen. All callbacks still run, and cameras with their own target render as
    /// usual. It is always true while the window is minimised.
    /// </summary>
    internal static bool SkipsScreen { get => field || Window.IsMinimised; set; }

    /// <summary>
    /// Renders all active cameras in ascending order of their depth. If one of them fails, the error is logged and the others are
    /// still rendered.
    /// </summary>
    internal static void RenderAll()
    {
        // The time for animated shaders. It restarts every hour, because a larger number would have too little precision.
        Shader.SetGlobalFloat("_Time", Clock.GameTime % 3600);
        Ordered.Clear();
        Ordered.AddRange(Working);
        Ordered.Sort(ByDepth);
        for (var i = 0; i < Ordered.Count; i++)
        {
            var camera = Ordered[i];
            if (!camera.Alive() || !camera.IsActiveAndEnabled)
                continue;
            Graphics.Device.IsIdle = SkipsScreen && !camera.Target.Alive();
            try
            {
                camera.Render();
            }
            catch (Exception error)
            {
                EngineLog.Exception($"The camera '{camera.Name}' could not draw.", error);
            }
        }
        Graphics.Device.IsIdle = false;
        Ordered.Clear();
    }

    public Shader? ReplacementShader => frameReplacement.Shader;

    /// <summary>Renders immediately with the current state of all objects.</summary>
    public void Render() => Render(frameReplacement.Shader, frameReplacement.Tag);

    /// <summary>
    /// Makes the camera render like <see cref="Render(Shader, string)"/> in every frame. Null restores the normal rendering.
    /// </summary>
    public void SetReplacementShader(Shader? replacement, string tag) => frameReplacement = (replacement, tag);

    /// <summary>
    /// Renders immediately with another shader. Only objects whose own shader has the same value for the tag are drawn. Without a
    /// tag, all objects are drawn.
    /// </summary>
    public void Render(Shader? replacement, string tag)
    {
        // Each call has its own queue, because a callback may render another camera.
        var queue = SpareQueues.Count > 0 ? SpareQueues.Pop() : new DrawQueue();
        try
        {
            CameraCallbacks.BeforeCull(this);
            var output = Target.Alive() ? Target : Screen.Target;
            var hasEffects = replacement == null && CameraCallbacks.HasImageEffects(this);
            var image = hasEffects ? ImageBuffers.Take(output, drawnInto: true) : output;
            if (hasEffects && clearFlags != ClearFlags.Color)
                Graphics.Blit(output, image);
            DrawInto(image, queue, replacement, tag);
            CameraCallbacks.AfterRender(this);
            if (hasEffects)
                CameraCallbacks.ApplyImageEffects(this, image, output);
        }
        finally
        {
            queue.Clear();
            scenery.Clear();
            SpareQueues.Push(queue);
        }
    }

    private void DrawInto(RenderTarget target, DrawQueue queue, Shader? replacement, string tag)
    {
        var device = Graphics.Device;
        var worldToCamera = WorldToCameraMatrix;
        var view = new ViewSettings
        {
            Target = target,
            WorldToCamera = worldToCamera,
            ViewProjection = ProjectionMatrix * worldToCamera,
            // An orthographic camera has parallel rays, so a distant position is used for the direction.
            CameraPosition = Orthographic ? Transform.Position - Transform.Forward * OrthographicDistance : Transform.Position,
        };
        var freezes = Quality.FreezesScenery && replacement == null && clearFlags == ClearFlags.Color && target.Samples <= 1
            && !device.IsIdle;
        Collect(queue, freezes ? scenery : queue, view);
        DrawBackground(ref view);
        queue.Sort();
        device.BeginView(view);
        queue.Draw(device, replacement, tag);
    }

    /// <summary>Clears the target, and draws the cached scenery if there is one.</summary>
    private void DrawBackground(ref ViewSettings view)
    {
        var device = Graphics.Device;
        if (!scenery.IsEmpty && (frozen ??= new FrozenScenery(this)).Restore(ref view, scenery))
            return;
        if (clearFlags != ClearFlags.Nothing)
            device.Clear(view.Target, clearFlags == ClearFlags.Color ? backgroundColor : null, true);
        if (scenery.IsEmpty)
            return;
        scenery.Sort();
        device.BeginView(view);
        scenery.Draw(device, null, "");
        frozen!.Offer(view);
    }

    private void Collect(DrawQueue moving, DrawQueue still, in ViewSettings view)
    {
        var renderers = Renderer.Active;
        var eye = new Viewpoint(Transform.Position, Transform.Right, Transform.Up, Transform.Forward, Orthographic);
        for (var i = 0; i < renderers.Count; i++)
        {
            var renderer = renderers[i];
            if ((cullingMask & 1 << renderer.SceneObject.Layer) == 0)
                continue;
            var bounds = renderer.Bounds;
            if (!IsInSight(bounds, view.ViewProjection))
                continue;
            CameraCallbacks.WillBeDrawn(this, renderer);
            renderer.Face(eye);
            var queue = renderer.IsStatic ? still : moving;
            if (renderer.DrawnMesh is { VertexCount: > 0 } mesh && renderer.SharedMaterial is { } material && material.Alive())
                queue.Add(renderer, mesh, material, DistanceOf(bounds.center, view.WorldToCamera));
        }
    }

    /// <summary>
    /// Rounds the distance. Objects at the same distance would otherwise get a random order because of rounding errors.
    /// </summary>
    private static float DistanceOf(Vector3 point, in Matrix4x4 worldToCamera) =>
        MathF.Round(-worldToCamera.Point(point).z * 1024) / 1024;

    /// <summary>Returns false when all corners are outside of the same side of the view frustum.</summary>
    private static bool IsInSight(in Bounds bounds, in Matrix4x4 viewProjection)
    {
        var outside = 63;
        for (var corner = 0; corner < 8 && outside != 0; corner++)
        {
            var e = bounds.extents;
            var p = viewProjection * new Vector4(
                bounds.center.x + ((corner & 1) == 0 ? -e.x : e.x),
                bounds.center.y + ((corner & 2) == 0 ? -e.y : e.y),
                bounds.center.z + ((corner & 4) == 0 ? -e.z : e.z), 1);
            var sides = (p.x < -p.w ? 1 : 0) | (p.x > p.w ? 2 : 0) | (p.y < -p.w ? 4 : 0) | (p.y > p.w ? 8 : 0)
                | (p.z < -p.w ? 16 : 0) | (p.z > p.w ? 32 : 0);
            outside &= sides;
        }
        return outside == 0;
    }
}
