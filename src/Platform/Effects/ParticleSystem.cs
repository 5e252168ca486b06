namespace Gloamcraft.Platform;

/// <summary>
/// Many small things that fly, turn, grow and fade, with the time of the game. A <see cref="ParticleRenderer"/> on the same
/// object shows them; they go on whether it does or not. Lengths and speeds grow with the object's scale.
/// </summary>
public sealed partial class ParticleSystem : Component, IAnimated
{
    private static readonly AnimationCurve Even = AnimationCurve.Parse("0 1, 1 1");
    private static readonly AnimationCurve FadingLate = AnimationCurve.Parse("0 1, 0.7 1, 1 0");
    private static readonly ColorGradient Plain = new();

    [Authored] private int maximum = 100;

    /// <summary>Seconds before the first round.</summary>
    [Authored] private float delay;
    [Authored] private float duration = 1;
    [Authored] private bool loop;
    [Authored] private bool playAutomatically = true;
    [Authored] private bool emission = true;

    /// <summary>Particles move with the object; otherwise they stay behind in the world.</summary>
    [Authored] private bool local;

    /// <summary>Particles a second while it runs.</summary>
    [Authored] private float rate = 20;

    /// <summary>Particles at once at the beginning of each round.</summary>
    [Authored] private int burst;

    [Authored] private ParticleShape shape = ParticleShape.Ball;
    [Authored] private float radius = 0.2f;
    [Authored] private Vector3 box = Vector3.One;

    /// <summary>Half the opening of the cone, in degrees.</summary>
    [Authored] private float spread = 20;

    /// <summary>How far the shape moves in one round: a wave that runs down a lane.</summary>
    [Authored] private Vector3 travel;

    /// <summary>Particles begin on the vertices of this mesh instead of the shape.</summary>
    [Authored] private Mesh? shapeMesh;

    /// <summary>Smallest and largest value of what differs from one particle to the next.</summary>
    [Authored] private Vector2 life = new(0.5f, 1);
    [Authored] private Vector2 speed = new(0.5f, 1);
    [Authored] private Vector2 size = new(0.1f, 0.2f);
    [Authored] private Vector2 turning;

    /// <summary>Added to the speed with which each particle leaves the shape.</summary>
    [Authored] private Vector3 velocity;

    [Authored] private Color startColor = Color.White;

    /// <summary>In degrees; with several, each particle gets one between them.</summary>
    [Authored] private Vector2 startRotation = new(0, 360);

    /// <summary>Units a second squared, downwards.</summary>
    [Authored] private float gravity;

    /// <summary>The share of speed lost in a second.</summary>
    [Authored] private float drag;

    /// <summary>Degrees a second by which particles circle around the upright through the object.</summary>
    [Authored] private float swirl;

    /// <summary>Particles that come down to the height 0 stay there.</summary>
    [Authored] private bool lands;

    /// <summary>
    /// The share of their life at which particles stop ageing until emission ends; 0 for never. An aura appears, stays for as
    /// long as its spell lasts, and fades.
    /// </summary>
    [Authored] private float holdAt;

    /// <summary>Over the life of a particle.</summary>
    [Authored] private AnimationCurve sizeOverLife = Even;
    [Authored] private AnimationCurve alphaOverLife = FadingLate;
    [Authored] private ColorGradient colorOverLife = Plain;

    private Particle[] particles = [];
    private int count;
    private bool stopped;
    private EffectGroup? group;

    public bool IsPlaying { get; private set; }

    public int ParticleCount => count;

    /// <summary>For how many it has made room.</summary>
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

    internal ReadOnlySpan<Particle> Particles => particles.AsSpan(0, count);

    internal bool IsLocal => local;

    /// <summary>The group that alone may start it.</summary>
    internal EffectGroup? WaitsFor => EffectGroup.Waiting(group);

    /// <summary>From its beginning; with children, the ones below it as well. What a stopped run left behind goes.</summary>
    public void Play(bool withChildren = true)
    {
        if (stopped)
            Clear();
        if (WaitsFor == null)
            Restart();
        if (withChildren)
            ForChildren(static system => system.Play(false));
    }

    /// <summary>No new particles; those under way end by themselves.</summary>
    public void Stop(bool withChildren = true)
    {
        (stopped, IsPlaying) = (true, false);
        if (withChildren)
            ForChildren(static system => system.Stop(false));
    }

    public void Clear() => count = 0;

    internal void Restart() => (time, owed, lastPosition, burstIsDue, stopped, IsPlaying) = (-delay, 0, null, true, false, true);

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
