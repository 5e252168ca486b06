using System.Linq;
using System.Threading.Tasks;

namespace Gloamcraft.Platform;

/// <summary>
/// Plays sounds by the names of events. The loaded banks define what each event does. All methods may only be called on the main
/// thread; only the mixing runs on another one.
/// </summary>
public static partial class AudioEngine
{
    private static readonly List<SoundBank> Banks = [];

    // Sounds don't affect a battle, so they don't use its reproducible random numbers.
    private static readonly Random Random = new();

    private static EmitterValues values = new();
    private static Mixer mixer = new(SoundRenderer.SampleRate);
    private static Task<SoundDevice?> device = Task.FromResult<SoundDevice?>(null);
    private static uint lastBankId, lastPlayingId;

    public static bool IsRunning { get; private set; }

    /// <summary>Starts the audio system. It also works without a sound device, but is silent then.</summary>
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

    /// <summary>Returns the id of the new bank, or 0 when the data is invalid.</summary>
    public static uint LoadBank(string name, byte[] bytes)
    {
        if (!IsRunning || SoundBank.Open(lastBankId + 1, name, bytes) is not { } bank)
            return 0;
        Banks.Add(bank);
        KnownEvents.Clear();
        if (prepared.Exists(cue => bank.Cue(cue) != null))
            RenderPrepared();
        return ++lastBankId;
    }

    /// <summary>Unloads a bank. Its playing sounds fade out.</summary>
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
                if (watch.parameter != name || value < watch.below == last < watch.below)
                    continue;
                if (value < watch.below)
                    Post(watch.post, emitter);
                else if (watch.postAbove != "")
                    Post(watch.postAbove, emitter);
            }
        }
    }

    /// <summary>Returns null when the parameter was not set.</summary>
    public static float? GetParameter(string name, SceneObject? emitter) => values.Parameter(emitter, name);

    public static void Suspend() => mixer.Suspended = true;

    public static void WakeUp() => mixer.Suspended = false;

    /// <summary>Updates the positions of sounds and their volumes. It is called once per frame.</summary>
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
