namespace Gloamcraft.Playthrough;

/// <summary>Cuts a line fifty times in an hour of the game's time, for 2 to 20 seconds.</summary>
internal sealed class Breaks(WeakLine line, int seed)
{
    private const double SecondsBetween = 3600.0 / 50;
    private const int Shortest = 2, Longest = 20;

    /// <summary>The client tries once a second. In less time it may miss that the line is back, and two breaks are one.</summary>
    private const double ShortestBetween = 5;

    private readonly Random random = new(seed);
    private DateTime nextChange = Clock.UtcNow;

    public int Count { get; private set; }

    /// <summary>While it is set, the line holds. So it does during each login, which may fail with a message.</summary>
    public bool IsCalm
    {
        get => field || !LoginModel.Instance.IsLoggedIn;
        set;
    }

    /// <summary>Call it after each frame.</summary>
    public void Follow()
    {
        if (IsCalm && !line.IsWhole)
            line.Mend();
        if (IsCalm || Clock.UtcNow < nextChange)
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
            nextChange = Clock.UtcNow.AddSeconds(
                ShortestBetween + 2 * (SecondsBetween - ShortestBetween) * random.NextDouble());
        }
    }
}
