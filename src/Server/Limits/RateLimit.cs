namespace Gloamcraft.Server;

/// <summary>So much at once, and so much more with each second that passes.</summary>
internal readonly record struct RateLimit(double AtOnce, double PerSecond)
{
    public static RateLimit PerMinute(double atOnce, double perMinute) => new(atOnce, perMinute / 60);

    public static RateLimit operator *(RateLimit rate, double factor) => new(rate.AtOnce * factor, rate.PerSecond * factor);
}
