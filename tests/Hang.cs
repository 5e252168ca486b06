namespace Xunit;

/// <summary>A limit for tests that wait for other threads. It is long enough for any busy machine.</summary>
internal static class Hang
{
    /// <summary>Milliseconds of real time. Only a wait that would never end reaches it.</summary>
    public const int Limit = 180_000;
}
