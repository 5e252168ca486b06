/*
 * Collects the sounds that the audio engine reports, records sound to a file and checks the music.
 * StartClient subscribes Note to the engine's event; Note fills the list heard and Hear empties
 * it, both under a lock on that list. Record keeps one recording at a time, and Dispose calls it
 * without a file to save the last one.
 */
using System.IO;

namespace Gloamcraft.Playthrough;

/// <summary>Checks the sounds that are played.</summary>
public sealed partial class Play
{
    private readonly List<HeardSound> heard = [];
    private Recording? recording;
    private string recordingFile = "";

    /// <summary>Returns all sounds that have started since the last call.</summary>
    public IReadOnlyList<HeardSound> Hear()
    {
        lock (heard)
        {
            HeardSound[] sounds = [.. heard];
            heard.Clear();
            return sounds;
        }
    }

    [Step("heard", "lists the sounds since the last time, with their sound banks")]
    public Play ListHeard()
    {
        foreach (var sound in Hear())
        {
            Console.WriteLine(FormattableString.Invariant(
                $"{sound.Time,7:0.00} s  {sound.Cue}: {sound.File} of {sound.Bank}, for {sound.Event}"));
        }

        return this;
    }

    [Step("record FILE", "records all sound to a wave file, until 'record' without a file or the end")]
    public Play Record(string file = "")
    {
        // A running recording is saved first, so a call with a new file name also ends the old
        // one.
        if (recording != null)
        {
            recording.Dispose();
            recording.Save(recordingFile);
            Console.WriteLine($"{recordingFile}: {recording.Report}");
        }

        recording = file == "" ? null : new Recording();
        // GetFullPath throws on an empty path, hence the dot; the result is not used while
        // recording is null.
        recordingFile = Path.GetFullPath(file == "" ? "." : file);
        return this;
    }

    [Step("one-tune", "from now on the run fails if two pieces of music play at once, or none for over three seconds")]
    public Play ExpectMusic()
    {
        const double LongestSilence = 3;
        var silence = 0.0;
        // The handler stays for the rest of the run. Any music resets the count, so it takes about
        // 90 silent frames in a row to reach the limit.
        Framed += () =>
        {
            var music = AudioEngine.Music;
            silence = music.Count > 0 ? 0 : silence + FrameTime;
            if (music.Count > 1)
                throw new PlayException($"Two pieces of music play at once: {string.Join(" and ", music)}.");
            if (silence > LongestSilence)
                throw new PlayException($"No music has played for {LongestSilence} s.");
        };
        return this;
    }

    private void Note(HeardSound sound)
    {
        lock (heard)
            heard.Add(sound);
    }
}
