namespace Gloamcraft.Platform;

/// <summary>What a device feels in the hand, and lets the hand feel.</summary>
public interface IMotion
{
    /// <summary>The pull on the device; zero when it lies still or cannot tell.</summary>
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
