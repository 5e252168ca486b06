namespace Gloamcraft.Platform;

/// <summary>What a camera wipes before it draws.</summary>
public enum ClearFlags
{
    Color,
    Depth,
    Nothing,
}

/// <summary>
/// Draws what it sees into its target, or into the logical screen. Cameras draw by ascending depth in every frame,
/// and at any other moment through <see cref="Render()"/>.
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

    /// <summary>The first working camera that its scene marks as the main one.</summary>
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

    /// <summary>All working cameras, oldest first.</summary>
    public static IReadOnlyList<Camera> All => Working;

    public bool IsMain { get => main; set => main = value; }
    public float Depth { get => depth; set => depth = value; }
    public ClearFlags ClearFlags { get => clearFlags; set => clearFlags = value; }
    public Color BackgroundColor { get => backgroundColor; set => backgroundColor = value; }

    /// <summary>One bit for each layer that it sees.</summary>
    public int CullingMask { get => cullingMask; set => cullingMask = value; }
    public bool Orthographic { get => orthographic; set => orthographic = value; }

    /// <summary>Half the height of what an orthographic camera sees.</summary>
    public float OrthographicSize { get => orthographicSize; set => orthographicSize = value; }

    /// <summary>The vertical angle that a perspective camera sees, in degrees.</summary>
    public float FieldOfView { get => fieldOfView; set => fieldOfView = value; }
    public float NearClip { get => nearClip; set => nearClip = value; }
    public float FarClip { get => farClip; set => farClip = value; }

    /// <summary>Where it draws; null for the logical screen.</summary>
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
