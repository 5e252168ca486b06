namespace Gloamcraft.Playthrough;

/// <summary>A line to the server that breaks. Nobody should notice that it did.</summary>
public sealed partial class Play
{
    private WeakLine? line;
    private Breaks? breaks;

    private WeakLine Line => line ?? throw new PlayException("This needs a line that can be cut (PlayOptions.HasWeakLine).");

    [Step("down SECONDS", "the line to the server is down for so long, and comes back")]
    public Play BeWithoutLine(double seconds) => TakeLineDown().Step(seconds).BringLineBack();

    /// <param name="isNoticed">At once and by both ends; otherwise they only hear nothing from each other.</param>
    public Play TakeLineDown(bool isNoticed = true)
    {
        Line.Cut(isNoticed);
        return this;
    }

    public Play BringLineBack()
    {
        Line.Mend();
        return this;
    }

    [Step("weak-line SEED", "from now on the line breaks fifty times in an hour, for 2 to 20 seconds; no message may tell of it")]
    public Play WeakenLine(int seed)
    {
        breaks = new Breaks(Line, seed);
        Framed += () =>
        {
            breaks.Follow();
            if (PopupManager.Instance.TopPopupAddon is SessionEndedPopup)
                throw new PlayException($"Break {breaks.Count} of the line has cost the player the session.");
        };
        return ExpectCutLines();
    }
}
