namespace Gloamcraft.Platform;

// Determines when a waiting voice starts. It waits until its sound is rendered, and music also waits for the previous piece.
internal sealed partial class Voice
{
    /// <summary>The duration in seconds in which the old piece fades out after the new one has started on a bar.</summary>
    private const float BarFade = 0.25f;

    private Voice? predecessor;
    private uint predecessorNumber;
    private bool replacesPredecessor;
    private int delay;

    /// <summary>The frame of the next buffer in which the voice starts.</summary>
    private int firstFrame;

    /// <summary>
    /// Increases with each sound of this voice, so that a waiting voice can detect that its predecessor was replaced.
    /// </summary>
    private uint soundNumber;

    public bool IsWaiting { get; private set; }

    public bool IsHeard => IsPlaying && !IsWaiting && !IsFadingOut;

    /// <param name="before">The voice that is playing now and determines when this one may start, or null.</param>
    /// <param name="replaces">Whether that voice ends at this time.</param>
    /// <param name="frames">The minimum delay in frames.</param>
    public void WaitFor(Voice? before, bool replaces, int frames)
    {
        IsWaiting = true;
        predecessor = before;
        predecessorNumber = before?.soundNumber ?? 0;
        replacesPredecessor = replaces;
        delay = frames;
    }

    /// <summary>
    /// Returns whether the voice starts in this buffer. It must be called for all voices before any of them is advanced, because
    /// their positions depend on each other.
    /// </summary>
    public bool MayEnter(int frames, int sampleRate, bool waitsForSound)
    {
        if (!IsPlaying || !IsWaiting)
            return false;
        delay = Math.Max(0, delay - frames);
        if (delay > 0 || !(waitsForSound || Source!.IsReady))
            return false;
        sound = Source!.Data;
        if (sound == null)
        {
            Stop();
            return false;
        }

        var before = predecessor is { IsPlaying: true, IsFadingOut: false } && predecessor.soundNumber == predecessorNumber
            ? predecessor
            : null;
        var (wait, place) = before?.HandOver(Cue!.Cue, sampleRate) ?? (0, 0);
        if (wait >= frames)
            return false;
        IsWaiting = false;
        firstFrame = (int)wait;
        at = place % sound.FrameCount;
        var rise = MathF.Max(Cue!.Cue.fadeIn, at > 0 ? Moment : 0);
        (fade, fadeStep) = rise > 0 ? (0, 1 / (rise * sampleRate)) : (1, 0);
        if (replacesPredecessor)
            before?.FadeOut(Cue.Cue.entry == CueEntry.AtOnce ? before.Cue!.Cue.fadeOut : MathF.Max(rise, BarFade), sampleRate);
        predecessor = null;
        return true;
    }

    /// <summary>Returns after how many frames the next piece may start, and at which of its frames.</summary>
    private (double Wait, double Place) HandOver(SoundCue next, int sampleRate)
    {
        var mine = Cue!.Cue;
        // A sound that isn't a loop is played to its end before a loop starts.
        if (!mine.loop && next.loop)
            return (IsHeard ? (sound!.FrameCount - at) / speed * sampleRate / sound.SampleRate : double.PositiveInfinity, 0);
        if (!IsHeard || next.entry == CueEntry.AtOnce || mine.bar <= 0)
            return (0, 0);
        var bar = Math.Round(mine.bar * sound!.SampleRate);
        var start = Math.Ceiling(at / bar) * bar;
        var isInStep = next.entry == CueEntry.InStep && next.bar == mine.bar;
        return ((start - at) / speed * sampleRate / sound.SampleRate, isInStep ? start : 0);
    }
}
