namespace Gloamcraft.Playthrough;

/// <summary>Interrupts the connection fifty times in an hour of the game's time, for 2 to 20 seconds each.</summary>
internal sealed class ConnectionBreaks(InterruptibleProxy line, int seed)
{
    private const double SecondsBetween = 3600.0 / 50;
    private const int Shortest = 2, Longest = 20;

    /// <summary>
    /// The minimum time between two breaks, in seconds. The client reconnects once a second. With less time it might not notice
    /// that the connection works again, and two breaks would become one.
    /// </summary>
    private const double ShortestBetween = 5;

    private readonly Random random = new(seed);
    private DateTime nextChange = Clock.UtcNow;
    private DateTime mended = DateTime.MinValue;

    public int Count { get; private set; }

    /// <summary>
    /// While this is true, there are no breaks. There are none during a login either, because that may fail with a message.
    /// </summary>
    public bool IsPaused
    {
        get => field || !LoginModel.Instance.IsLoggedIn;
        set;
    }

    public bool IsBroken => !line.IsWhole;

    /// <summary>Starts the next break now, or as soon as the time since the last one is long enough.</summary>
    public void BreakSoon()
    {
        if (line.IsWhole && mended.AddSeconds(ShortestBetween) is var earliest && earliest < nextChange)
            nextChange = earliest;
    }

    /// <summary>Starts and ends breaks. Call it after each frame.</summary>
    public void Follow()
    {
        if (IsPaused && !line.IsWhole)
            line.Mend();
        if (IsPaused || Clock.UtcNow < nextChange)
            return;
        if (line.IsWhole)
        {
            Count++;
            line.Cut(isNoticed: random.Next(2) == 0);
            nextChange = Clock.UtcNow.AddSeconds(random.Next(Shortest, Longest + 1));
        }
        else
        {
            line.Mend();
            mended = Clock.UtcNow;
            nextChange = mended.AddSeconds(
                ShortestBetween + 2 * (SecondsBetween - ShortestBetween) * random.NextDouble());
        }
    }
}
