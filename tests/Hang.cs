namespace Xunit;

/// <summary>Tests wait for what other threads do, however busy the machine is.</summary>
internal static class Hang
{
    /// <summary>Milliseconds of real time. Only what would never end takes so long.</summary>
    public const int Limit = 180_000;
}
