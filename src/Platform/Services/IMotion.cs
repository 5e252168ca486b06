namespace Gloamcraft.Platform;

/// <summary>The motion sensor and the vibration of a device.</summary>
public interface IMotion
{
    /// <summary>The direction of gravity. It is zero when the device lies flat or has no sensor.</summary>
    Vector3 Tilt { get; }

    void Vibrate();
}

internal sealed class StillMotion : IMotion
{
    public Vector3 Tilt => default;

    public void Vibrate()
    {
    }
}
