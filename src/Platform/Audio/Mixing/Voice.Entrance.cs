namespace Gloamcraft.Platform;

// A voice waits until its sound is rendered, and music until the one before it lets it in.
internal sealed partial class Voice
{
    /// <summary>A bar belongs to the piece that begins with it: what was before only rings out.</summary>
    private const float BarFade = 0.25f;

    private Voice? lead;
    private uint leadTurn;
    private bool replacesLead;
    private int delay;

    /// <summary>Where in the next buffer it begins.</summary>
    private int firstFrame;

    /// <summary>Grows with each sound, so that nobody follows the next one by mistake.</summary>
    private uint turn;

    public bool IsWaiting { get; private set; }

    public bool IsHeard => IsPlaying && !IsWaiting && !IsFadingOut;

    /// <param name="before">What plays now, and says when this one may come in; perhaps nothing.</param>
    /// <param name="replaces">Whether that one ends then.</param>
    /// <param name="frames">So long it waits in any case.</param>
    public void WaitFor(Voice? before, bool replaces, int frames)
    {
        IsWaiting = true;
        lead = before;
        leadTurn = before?.turn ?? 0;
        replacesLead = replaces;
        delay = frames;
    }

    /// <summary>Whether it begins now. To be asked of all voices before any goes on: they measure by one another.</summary>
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

        var before = lead is { IsPlaying: true } && lead.turn == leadTurn && !lead.IsFadingOut ? lead : null;
        var (wait, place) = before?.HandOver(Cue!.Cue, sampleRate) ?? (0, 0);
        if (wait >= frames)
            return false;
        IsWaiting = false;
        firstFrame = (int)wait;
        at = place % sound.FrameCount;
        var rise = MathF.Max(Cue!.Cue.fadeIn, at > 0 ? Moment : 0);
        (fade, fadeStep) = rise > 0 ? (0, 1 / (rise * sampleRate)) : (1, 0);
        if (replacesLead)
            before?.FadeOut(Cue.Cue.entry == CueEntry.AtOnce ? before.Cue!.Cue.fadeOut : MathF.Max(rise, BarFade), sampleRate);
        lead = null;
        return true;
    }

    /// <summary>In how many frames the next piece may begin, and at which of its own.</summary>
    private (double Wait, double Place) HandOver(SoundCue next, int sampleRate)
    {
        var mine = Cue!.Cue;
        // A fanfare is played to its end, unless the next thing is one too.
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
