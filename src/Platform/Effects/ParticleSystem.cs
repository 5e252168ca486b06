namespace Gloamcraft.Platform;

/// <summary>
/// Simulates particles that move, rotate, grow and fade with the game's time. A <see cref="ParticleRenderer"/> on the same object
/// draws them, but the simulation also runs without it. Lengths and speeds are multiplied by the object's scale.
/// </summary>
public sealed partial class ParticleSystem : Component, IAnimated
{
    private static readonly AnimationCurve Even = AnimationCurve.Parse("0 1, 1 1");
    private static readonly AnimationCurve FadingLate = AnimationCurve.Parse("0 1, 0.7 1, 1 0");
    private static readonly ColorGradient Plain = new();

    [Authored] private int maximum = 100;

    /// <summary>The time before the first cycle in seconds.</summary>
    [Authored] private float delay;
    [Authored] private float duration = 1;
    [Authored] private bool loop;
    [Authored] private bool playAutomatically = true;
    [Authored] private bool emission = true;

    /// <summary>Whether the particles move with the object. Otherwise they keep their position in the world.</summary>
    [Authored] private bool local;

    /// <summary>The number of particles per second.</summary>
    [Authored] private float rate = 20;

    /// <summary>The number of particles that are emitted at once at the start of each cycle.</summary>
    [Authored] private int burst;

    [Authored] private ParticleShape shape = ParticleShape.Ball;
    [Authored] private float radius = 0.2f;
    [Authored] private Vector3 box = Vector3.One;

    /// <summary>Half the opening angle of the cone in degrees.</summary>
    [Authored] private float spread = 20;

    /// <summary>How far the shape moves during a cycle. It is used for effects such as a wave along a lane.</summary>
    [Authored] private Vector3 travel;

    /// <summary>A mesh on whose vertices particles are emitted, in place of the shape.</summary>
    [Authored] private Mesh? shapeMesh;

    /// <summary>The minimum and maximum of values that are random for each particle.</summary>
    [Authored] private Vector2 life = new(0.5f, 1);
    [Authored] private Vector2 speed = new(0.5f, 1);
    [Authored] private Vector2 size = new(0.1f, 0.2f);
    [Authored] private Vector2 turning;

    /// <summary>Added to the initial velocity of each particle.</summary>
    [Authored] private Vector3 velocity;

    [Authored] private Color startColor = Color.White;

    /// <summary>In degrees. Each particle gets a random value between the two.</summary>
    [Authored] private Vector2 startRotation = new(0, 360);

    /// <summary>The downward acceleration in units per second squared.</summary>
    [Authored] private float gravity;

    /// <summary>The fraction of the speed that is lost per second.</summary>
    [Authored] private float drag;

    /// <summary>The speed in degrees per second at which particles circle around the vertical axis of the object.</summary>
    [Authored] private float swirl;

    /// <summary>Whether particles stop at the height 0.</summary>
    [Authored] private bool lands;

    /// <summary>
    /// The fraction of their life at which particles stop ageing until the emission ends. 0 disables this. It is used for auras,
    /// which stay visible as long as their spell lasts.
    /// </summary>
    [Authored] private float holdAt;

    /// <summary>The size over the life of a particle.</summary>
    [Authored] private AnimationCurve sizeOverLife = Even;
    [Authored] private AnimationCurve alphaOverLife = FadingLate;
    [Authored] private ColorGradient colorOverLife = Plain;

    private Particle[] particles = [];
    private int count;
    private bool stopped;
    private EffectGroup? group;

    public bool IsPlaying { get; private set; }

    public int ParticleCount => count;

    /// <summary>The number of particles for which memory is allocated.</summary>
    internal int Capacity => particles.Length;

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

    /// <summary>The rotation in degrees of all particles that are emitted from now on.</summary>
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

    internal ReadOnlySpan<Particle> Particles => particles.AsSpan(0, count);

    internal bool IsLocal => local;

    /// <summary>The group that must start this system, or null.</summary>
    internal EffectGroup? WaitsFor => EffectGroup.Waiting(group);

    /// <summary>
    /// Restarts the system, and optionally those below it. Particles that remain from a stopped run are removed.
    /// </summary>
    public void Play(bool withChildren = true)
    {
        if (stopped)
            Clear();
        if (WaitsFor == null)
            Restart();
        if (withChildren)
            ForChildren(static system => system.Play(false));
    }

    /// <summary>Stops the emission. Existing particles continue to the end of their life.</summary>
    public void Stop(bool withChildren = true)
    {
        stopped = true;
        IsPlaying = false;
        if (withChildren)
            ForChildren(static system => system.Stop(false));
    }

    public void Clear() => count = 0;

    internal void Restart()
    {
        time = -delay;
        pendingParticles = 0;
        lastPosition = null;
        burstIsDue = true;
        stopped = false;
        IsPlaying = true;
    }

    internal float SizeOf(in Particle particle) => particle.Size * sizeOverLife.Evaluate(particle.Age / particle.Life);

    internal Color ColorOf(in Particle particle)
    {
        var part = particle.Age / particle.Life;
        var color = particle.Color * colorOverLife.Evaluate(part);
        return color.WithAlpha(color.a * Scalar.Clamp01(alphaOverLife.Evaluate(part)));
    }

    protected internal override void EngineAwake() => group = EffectGroup.Around(Transform);

    protected internal override void EngineEnable()
    {
        AnimationPart.Add(this);
        if (shine > 0)
            ShiningSystems.Add(this);
        if (push > 0)
            PushingSystems.Add(this);
        if (playAutomatically)
            Play(false);
    }

    protected internal override void EngineDisable()
    {
        AnimationPart.Remove(this);
        if (shine > 0)
            ShiningSystems.Remove(this);
        if (push > 0)
            PushingSystems.Remove(this);
        Clear();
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
