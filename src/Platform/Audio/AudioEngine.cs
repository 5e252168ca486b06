using System.Linq;
using System.Threading.Tasks;

namespace Gloamcraft.Platform;

/// <summary>
/// Plays sounds by the names of events. What an event does is said by the loaded banks. Main thread only, but for the mixing.
/// </summary>
public static partial class AudioEngine
{
    private static readonly List<SoundBank> Banks = [];

    // Not the battle's random source: what is heard never decides anything.
    private static readonly Random Random = new();

    private static EmitterValues values = new();
    private static Mixer mixer = new(SoundRenderer.SampleRate);
    private static Task<SoundDevice?> device = Task.FromResult<SoundDevice?>(null);
    private static uint lastBankId, lastPlayingId;

    public static bool IsRunning { get; private set; }

    /// <summary>Always succeeds; without a sound device everything works in silence.</summary>
    public static void Start(int sampleRate)
    {
        if (IsRunning)
            return;
        mixer = new Mixer(sampleRate);
        if (Host.Options.Mode == HostMode.Window)
            device = Task.Run(() => SoundDevice.Open(mixer));
        values = new EmitterValues();
        IsRunning = true;
    }

    public static void Stop()
    {
        if (!IsRunning)
            return;
        StopAll(null);
        device.Result?.Dispose();
        device = Task.FromResult<SoundDevice?>(null);
        Banks.ForEach(static bank => bank.Unload());
        Banks.Clear();
        Forget();
        IsRunning = false;
    }

    /// <summary>The id of the new bank; 0 when its bytes are no bank.</summary>
    public static uint LoadBank(string name, byte[] bytes)
    {
        if (!IsRunning || SoundBank.Open(lastBankId + 1, name, bytes) is not { } bank)
            return 0;
        Banks.Add(bank);
        KnownEvents.Clear();
        if (prepared.Exists(cue => bank.Cue(cue) != null))
            PreparePrepared();
        return ++lastBankId;
    }

    /// <summary>What plays of it still dies away.</summary>
    public static bool UnloadBank(uint id)
    {
        var index = Banks.FindIndex(bank => bank.Id == id);
        if (index < 0)
            return false;
        var bank = Banks[index];
        lock (mixer.Gate)
        {
            foreach (var voice in mixer.Voices)
            {
                if (voice.IsPlaying && voice.Cue!.Bank == bank)
                    voice.FadeOut(voice.Cue.Cue.fadeOut, mixer.SampleRate);
            }
        }

        bank.Unload();
        Banks.RemoveAt(index);
        KnownEvents.Clear();
        return true;
    }

    public static void SetSwitch(string group, string state, SceneObject? emitter) => values.Switch(emitter, group, state);

    public static void SetParameter(string name, float value, SceneObject? emitter)
    {
        var last = values.Parameter(emitter, name) ?? float.MaxValue;
        values.Set(emitter, name, value);
        for (var i = 0; i < Banks.Count; i++)
        {
            foreach (var watch in Banks[i].Watches)
            {
                if (watch.parameter == name && value < watch.below && last >= watch.below)
                    Post(watch.post, emitter);
            }
        }
    }

    /// <summary>Null when nobody set it.</summary>
    public static float? GetParameter(string name, SceneObject? emitter) => values.Parameter(emitter, name);

    public static void Suspend() => mixer.Suspended = true;

    public static void WakeUp() => mixer.Suspended = false;

    /// <summary>Once a frame: sounds follow their emitters and volumes their parameters.</summary>
    public static void Render()
    {
        if (!IsRunning)
            return;
        if (!device.IsCompleted || device.Result == null)
            PassTime(Clock.UnscaledFrameTime);
        lock (mixer.Gate)
        {
            foreach (var voice in mixer.Voices)
            {
                if (voice.IsPlaying)
                    Place(voice);
            }
        }

        if (Clock.Frame % 600 == 0)
            values.ForgetDestroyed();
    }

    private static SoundBus? BusOf(string name) =>
        Banks.SelectMany(bank => bank.Buses).FirstOrDefault(bus => bus.name == name);
}
