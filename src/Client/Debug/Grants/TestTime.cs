namespace Gloamcraft.Client;

internal static class TestTime
{
    /// <summary>
    /// A timestamp for made-up messages. The models hold it against the server's clock, so it is taken from there.
    /// </summary>
    public static long FromNow(long milliseconds = 0) => (long)Game.Clock.CurrentTime + milliseconds;
}
