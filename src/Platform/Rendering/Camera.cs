namespace Gloamcraft.Platform;

/// <summary>Says what a camera clears before it renders.</summary>
public enum ClearFlags
{
    Color,
    Depth,
    Nothing,
}

/// <summary>
/// Renders a scene to its target or to the logical screen. In each frame, cameras render in ascending order of their depth.
/// <see cref="Render()"/> renders at any other time.
/// </summary>
public sealed partial class Camera : Component
{
    private static readonly List<Camera> Working = [];

    [Authored] private bool main;
    [Authored] private float depth;
    [Authored] private ClearFlags clearFlags;
    [Authored] private Color backgroundColor = new(0, 0, 0, 1);
    [Authored] private int cullingMask = -1;
    [Authored] private bool orthographic;
    [Authored] private float orthographicSize = 1;
    [Authored] private float fieldOfView = 60;
    [Authored] private float nearClip = 0.3f;
    [Authored] private float farClip = 1000;

    /// <summary>The first active camera that is marked as the main one.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in Working)
            {
                if (camera.main)
                    return camera;
            }
            return null;
        }
    }

    /// <summary>All active cameras, with the oldest first.</summary>
    public static IReadOnlyList<Camera> All => Working;

    public bool IsMain { get => main; set => main = value; }
    public float Depth { get => depth; set => depth = value; }
    public ClearFlags ClearFlags { get => clearFlags; set => clearFlags = value; }
    public Color BackgroundColor { get => backgroundColor; set => backgroundColor = value; }

    /// <summary>The visible layers, with one bit for each.</summary>
    public int CullingMask { get => cullingMask; set => cullingMask = value; }
    public bool Orthographic { get => orthographic; set => orthographic = value; }

    /// <summary>Half the height of the visible area of an orthographic camera.</summary>
    public float OrthographicSize { get => orthographicSize; set => orthographicSize = value; }

    /// <summary>The vertical angle of a perspective camera in degrees.</summary>
    public float FieldOfView { get => fieldOfView; set => fieldOfView = value; }
    public float NearClip { get => nearClip; set => nearClip = value; }
    public float FarClip { get => farClip; set => farClip = value; }

    /// <summary>The target, or null for the logical screen.</summary>
    public RenderTarget? Target { get; set; }

    public int PixelWidth => Target.Alive() ? Target!.PixelWidth : Screen.Width;
    public int PixelHeight => Target.Alive() ? Target!.PixelHeight : Screen.Height;
    public float Aspect => (float)PixelWidth / PixelHeight;

    protected internal override void EngineEnable() => Working.Add(this);

    protected internal override void EngineDisable()
    {
        Working.Remove(this);
        frozen?.Release();
    }
}
