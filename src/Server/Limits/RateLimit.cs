namespace Gloamcraft.Server;

/// <summary>The amount that is allowed at once, and by how much the allowance recovers per second.</summary>
internal readonly record struct RateLimit(double AtOnce, double PerSecond)
{
    /// <summary>
    /// Whether all players of one address share the limit. It then grows with <see cref="ServerOptions.PlayersOfAddress"/>.
    /// </summary>
    public bool IsOfAddress { get; init; }

    public static RateLimit PerMinute(double atOnce, double perMinute) => new(atOnce, perMinute / 60);

    public static RateLimit operator *(RateLimit rate, double factor) => new(rate.AtOnce * factor, rate.PerSecond * factor);

    /// <summary>Returns the limit for addresses that this many players may share.</summary>
    public RateLimit For(int playersOfAddress) =>
        IsOfAddress ? this * Math.Max(1, (double)playersOfAddress / Limits.UsualPlayersOfAddress) : this;
}
