namespace Gloamcraft.Server;

/// <summary>So much at once, and so much more with each second that passes.</summary>
internal readonly record struct Rate(double AtOnce, double PerSecond)
{
    public static Rate PerMinute(double atOnce, double perMinute) => new(atOnce, perMinute / 60);

    public static Rate operator *(Rate rate, double factor) => new(rate.AtOnce * factor, rate.PerSecond * factor);
}
