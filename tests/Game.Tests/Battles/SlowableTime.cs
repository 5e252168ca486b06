using System.Threading;

namespace Gloamcraft.Game.Tests;

/// <summary>The system's clock, which a test can slow down for a while.</summary>
internal sealed class SlowableTime : TimeProvider
{
    private readonly Lock gate = new();
    private long lastLook = System.GetTimestamp();
    private double passed;
    private double speed = 1;

    public double Speed
    {
        set
        {
            GetTimestamp();
            lock (gate)
                speed = value;
        }
    }

    public override long GetTimestamp()
    {
        lock (gate)
        {
            var look = System.GetTimestamp();
            passed += (look - lastLook) * speed;
            lastLook = look;
            return (long)passed;
        }
    }
}
