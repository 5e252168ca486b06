namespace Gloamcraft.Client;

/// <summary>The tilt of the device, smoothed to remove small movements of the hand. It is read at most once per frame.</summary>
public class AccelerometerSensor : GenericSingleton<AccelerometerSensor>
{
    private const float SmoothingTime = 0.05f;

    private Vector3 smoothed;
    private Vector3 velocity;
    private DateTime lastStep = NTime.UtcNow;
    private int readFrame = -1, stepFrame = -1;

    protected AccelerometerSensor()
    {
    }

    public Vector3 RawInput => ShouldRefresh(ref readFrame) ? field = Services.Motion.Tilt : field;

    public Vector3 DampenValue
    {
        get
        {
            if (ShouldRefresh(ref stepFrame))
                Follow(RawInput, (float)(NTime.UtcNow - lastStep).TotalSeconds);
            return smoothed;
        }
    }

    public Vector2 Dumpen2DValue => new(DampenValue.x, DampenValue.y);

    /// <summary>
    /// Returns true only for the first call in a frame. The frame number is stored in <paramref name="frame"/>.
    /// </summary>
    public static bool ShouldRefresh(ref int frame)
    {
        var isNew = frame != Clock.Frame;
        frame = Clock.Frame;
        return isNew;
    }

    /// <summary>Calculates one step of a critically damped spring without approximation errors.</summary>
    private void Follow(Vector3 tilt, float seconds)
    {
        const float Stiffness = 2 / SmoothingTime;
        var decay = MathF.Exp(-Stiffness * seconds);
        var gap = smoothed - tilt;
        var push = (velocity + gap * Stiffness) * seconds;
        velocity = (velocity - push * Stiffness) * decay;
        smoothed = tilt + (gap + push) * decay;
        lastStep = NTime.UtcNow;
    }
}
