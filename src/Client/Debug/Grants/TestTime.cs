namespace Gloamcraft.Client;

internal static class TestTime
{
    /// <summary>
    /// Returns a timestamp for test messages. It uses the server's clock, because the models compare it with that clock.
    /// </summary>
    public static long FromNow(long milliseconds = 0) => (long)Game.Clock.CurrentTime + milliseconds;
}
