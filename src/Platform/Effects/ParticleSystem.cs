namespace Gloamcraft.Platform;

public enum ParticleShape
{
    Point,

    /// <summary>Outwards from a ball.</summary>
    Ball,

    /// <summary>On a flat ring, outwards.</summary>
    Ring,

    /// <summary>Upwards within a cone.</summary>
    Cone,
}

/// <summary>Many small pictures that fly, turn, grow and fade.</summary>
public sealed partial class ParticleSystem : EffectRenderer
{
    [Authored] private int maximum = 100;
    [Authored] private float duration = 1;
    [Authored] private bool loop;
    [Authored] private bool playAutomatically = true;
    [Authored] private bool emission = true;

    /// <summary>Particles a second while it runs.</summary>
    [Authored] private float rate = 20;

    /// <summary>Particles at once when it starts, and at the beginning of each round.</summary>
    [Authored] private int burst;

    [Authored] private ParticleShape shape = ParticleShape.Ball;
    [Authored] private float radius = 0.2f;

    /// <summary>Half the opening of the cone, in degrees.</summary>
    [Authored] private float spread = 20;

    /// <summary>Particles begin on the vertices of this mesh instead of the shape.</summary>
    [Authored] private Mesh? shapeMesh;

    /// <summary>Smallest and largest value of what differs from one particle to the next.</summary>
    [Authored] private Vector2 life = new(0.5f, 1);
    [Authored] private Vector2 speed = new(0.5f, 1);
    [Authored] private Vector2 size = new(0.1f, 0.2f);
    [Authored] private Vector2 turning;

    [Authored] private Color startColor = Color.White;

    /// <summary>In degrees; with several, each particle gets one between them.</summary>
    [Authored] private Vector2 startRotation = new(0, 360);

    /// <summary>Units a second squared, downwards.</summary>
    [Authored] private float gravity;

    /// <summary>The share of speed lost in a second.</summary>
    [Authored] private float drag;

    /// <summary>Over the life of a particle.</summary>
    [Authored] private AnimationCurve sizeOverLife = AnimationCurve.Parse("0 1, 1 1");
    [Authored] private AnimationCurve alphaOverLife = AnimationCurve.Parse("0 1, 0.7 1, 1 0");

    private Particle[] particles = [];
    private int count;
    private float time, owed;

    public bool IsPlaying { get; private set; }

    public int ParticleCount => count;

    public bool Emission
    {
        get => emission;
        set => emission = value;
    }

    public Color StartColor
    {
        get => startColor;
        set => startColor = value;
    }

    /// <summary>The same for all particles that begin from now on, in degrees.</summary>
    public float StartRotation
    {
        get => startRotation.x;
        set => startRotation = new Vector2(value, value);
    }

    public Mesh? ShapeMesh
    {
        get => shapeMesh.OrNull();
        set => shapeMesh = value;
    }

    internal override Mesh? DrawnMesh => count > 0 ? Drawn : null;

    /// <summary>From its beginning; with children, the ones below it as well.</summary>
    public void Play(bool withChildren = true)
    {
        (time, owed, IsPlaying) = (0, burst, true);
        if (withChildren)
            ForChildren(static system => system.Play(false));
    }

    /// <summary>No new particles; those under way end by themselves.</summary>
    public void Stop(bool withChildren = true)
    {
        IsPlaying = false;
        if (withChildren)
            ForChildren(static system => system.Stop(false));
    }

    public override void Clear()
    {
        count = 0;
        Drawn.Clear();
    }

    protected internal override void EngineEnable()
    {
        base.EngineEnable();
        if (playAutomatically)
            Play(false);
    }

    private void ForChildren(Action<ParticleSystem> action)
    {
        foreach (var system in SceneObject.GetComponentsInChildren<ParticleSystem>())
        {
            if (system != this)
                action(system);
        }
    }
}
