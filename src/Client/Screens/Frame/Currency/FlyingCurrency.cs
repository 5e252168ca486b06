namespace Gloamcraft.Client;

/// <summary>
/// One flying icon. It moves away from its origin, is attracted by its target, and counts as arrived when it is destroyed.
/// </summary>
public sealed partial class FlyingCurrency : NComponent
{
    /// <summary>In the world units of the GUI, in which the screen is 2 units high.</summary>
    [Authored] private float glowRadius = 0.25f;

    [Authored] private float velocityDamping = 2;
    [Authored] private float maxFadeOutCoefficient = 0.2f;
    [Authored] private float maxRotationSpeed = 400;
    [Authored] private float minRotationSpeed = 250;
    [Authored] private float gravity = 2;
    [Authored] private float gravityDelay = 0.3f;
    [Authored] private float initialVelocityNoise = 0.5f;

    /// <summary>
    /// The cosine of an angle. If the direction to the target changes by more than this in one frame, the icon has passed the
    /// target.
    /// </summary>
    [Authored] private float angleCheck = 0.03f;

    /// <summary>The strength of the glow at which the icon arrives.</summary>
    [Authored] private float glowOverheatLimit = 0.8f;

    [Authored(Required = true)] private UIAtlas itemsAtlas;

    private Look look = null!;
    private FlyingCurrencyTarget? target;
    private Action? callback;
    private int amount;
    private Vector3 velocity;
    private Vector3 lastWay;
    private float rotationSpeed;
    private float timeSinceThrow;

    private bool HasTarget => (target as Component).Alive();
    private Vector3 Centre => PivotPosition(0.5f, 0.5f);
    private Vector3 WayToTarget => (target!.FlyInTarget - Centre).SetZ(0);

    protected override void EngineUpdate()
    {
        if (!HasTarget || !Fly(Clock.FrameTime))
            Destroy(SceneObject);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (!HasTarget)
            return;
        target!.EndFlyInAnimation(amount);
        var isLast = target.IncomingAmount == 0;
        if (isLast)
        {
            callback?.Invoke();
            target.OnFinishedAnimation();
        }
        AudioSystem.PostEvent(isLast ? look.FinalSound : look.TickSound);
    }

    private static float Between(float least, float most) => float.Lerp(least, most, Random.Shared.NextSingle());

    private void TakeOff(Look icon, Vector3 from, FlyingCurrencyTarget to, int share, Action? onLanded)
    {
        look = icon;
        target = to;
        amount = share;
        callback = onLanded;
        var size = Dimension.ScaledPixelsToReal(look.Size);
        Resize(size, size);
        if (look.IsItem)
            Sprite!.SetAtlas(itemsAtlas);
        Sprite!.SpriteName = look.Sprite;
        SetPivotPosition(from, 0.5f, 0.5f);
        target.StartFlyInAnimation(amount);
        velocity = new Vector3(Between(-1, 1), Between(-1, 1), 0) * initialVelocityNoise;
        rotationSpeed = Between(minRotationSpeed, maxRotationSpeed);
        lastWay = WayToTarget;
    }

    /// <summary>Returns false when the flight has ended.</summary>
    private bool Fly(float seconds)
    {
        RotateFromCenter(timeSinceThrow * rotationSpeed);
        timeSinceThrow += seconds;
        var way = WayToTarget;
        var distance = way.Length;
        // The force is like that of a spring within one unit of the target, and like gravity further away.
        if (timeSinceThrow > gravityDelay)
            velocity += way * (gravity / MathF.Pow(Math.Max(distance, 1), 3) * seconds);
        VelkMath.SpringDampen(ref velocity, velocityDamping, seconds);
        SetPivotPosition(Centre + velocity * seconds, 0.5f, 0.5f);
        if (Vector3.Dot(way.Normalized, lastWay.Normalized) < angleCheck)
            return false;
        lastWay = way;
        return Glow(Scalar.Clamp01(1 - distance / glowRadius)) < glowOverheatLimit;
    }

    private float Glow(float glow)
    {
        var fading = 1 - glow * maxFadeOutCoefficient;
        ScaleFromCenter(fading);
        Alpha = fading;
        target!.ApplyGlow(glow);
        return glow;
    }
}
