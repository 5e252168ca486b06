namespace Gloamcraft.Server;

/// <summary>The current allowance of a <see cref="RateLimit"/>.</summary>
internal sealed class TokenBucket(RateLimit rate, TimeProvider time)
{
    private readonly object gate = new();
    private double left = rate.AtOnce;
    private long counted = time.GetTimestamp();

    /// <summary>Whether the allowance has fully recovered.</summary>
    public bool IsWhole => Has(rate.AtOnce);

    public bool Has(double amount = 1)
    {
        lock (gate)
            return Count() >= amount;
    }

    /// <summary>Takes the amount if the allowance is sufficient. Otherwise it takes nothing and returns false.</summary>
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

    /// <summary>Always takes the amount. Returns how long it takes until the allowance is no longer negative.</summary>
    /// <param name="longest">The longest time that this can take. The rest of the amount is forgotten.</param>
    public TimeSpan Charge(double amount, TimeSpan? longest = null)
    {
        lock (gate)
        {
            left = Math.Max(Count() - amount, -rate.PerSecond * (longest?.TotalSeconds ?? double.PositiveInfinity));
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
