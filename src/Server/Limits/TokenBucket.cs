namespace Gloamcraft.Server;

/// <summary>What somebody has left of a <see cref="RateLimit"/>.</summary>
internal sealed class TokenBucket(RateLimit rate, TimeProvider time)
{
    private readonly object gate = new();
    private double left = rate.AtOnce;
    private long counted = time.GetTimestamp();

    /// <summary>Nothing of it is in use, so a new one would do as well.</summary>
    public bool IsWhole => Has(rate.AtOnce);

    public bool Has(double amount = 1)
    {
        lock (gate)
            return Count() >= amount;
    }

    /// <summary>Returns whether there was so much; otherwise nothing is taken.</summary>
    public bool Take(double amount = 1)
    {
        lock (gate)
        {
            if (Count() < amount)
                return false;
            left -= amount;
            return true;
        }
    }

    /// <summary>Takes it in any case, and returns how long it takes until that is made up for.</summary>
    public TimeSpan Owe(double amount)
    {
        lock (gate)
        {
            left = Count() - amount;
            return left >= 0 ? TimeSpan.Zero : TimeSpan.FromSeconds(-left / rate.PerSecond);
        }
    }

    private double Count()
    {
        var now = time.GetTimestamp();
        var passed = Math.Max(0, time.GetElapsedTime(counted, now).TotalSeconds);
        left = Math.Min(rate.AtOnce, left + passed * rate.PerSecond);
        counted = now;
        return left;
    }
}
