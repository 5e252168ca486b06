namespace Gloamcraft.Platform;

// For those who want to know what is heard without a pair of ears.
public static partial class AudioEngine
{
    private static Action<ReadOnlySpan<float>>? listener;
    private static float[] listened = [];
    private static double owedFrames;

    /// <summary>Told of each sound when it begins; on the thread that mixes.</summary>
    public static event Action<HeardSound>? Heard;

    /// <summary>
    /// Gives every frame's stereo samples to the listener, for as long as no device plays them. Time then waits for sounds that
    /// are not rendered yet. Null ends it.
    /// </summary>
    public static void Listen(Action<ReadOnlySpan<float>>? newListener)
    {
        listener = newListener;
        mixer.WaitsForSounds = newListener != null;
        mixer.BeginAnew();
    }

    /// <summary>The music that can be heard now; more than one piece only while they take turns.</summary>
    public static IReadOnlyList<string> Music
    {
        get
        {
            var heard = new List<string>();
            lock (mixer.Gate)
            {
                foreach (var voice in mixer.Voices)
                {
                    if (voice.IsHeard && voice.Cue!.Bus is { alone: true })
                        heard.Add(voice.Source!.Path);
                }
            }

            return heard;
        }
    }

    internal static void Tell(Voice voice) => Heard?.Invoke(new HeardSound(Clock.RealTime, voice.Order.Event,
        voice.Cue!.Cue.name, voice.Source!.Path, voice.Cue.Bank.Name, voice.Cue.Bus is { alone: true }));

    /// <summary>What a device would do.</summary>
    private static void PassTime(float seconds)
    {
        if (listener == null)
        {
            mixer.PassTime(seconds);
            return;
        }

        owedFrames += seconds * mixer.SampleRate;
        var frames = (int)owedFrames;
        owedFrames -= frames;
        if (listened.Length < frames * 2)
            listened = new float[frames * 2];
        var samples = listened.AsSpan(0, frames * 2);
        mixer.Mix(samples);
        listener(samples);
    }
}
