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
        IsRunning = false;
    }

    /// <summary>The id of the new bank; 0 when its bytes are no bank.</summary>
    public static uint LoadBank(byte[] bytes)
    {
        if (!IsRunning || SoundBank.Open(lastBankId + 1, bytes) is not { } bank)
            return 0;
        Banks.Add(bank);
        return ++lastBankId;
    }

    /// <summary>Its sounds stop at once.</summary>
    public static bool UnloadBank(uint id)
    {
        var index = Banks.FindIndex(bank => bank.Id == id);
        if (index < 0)
            return false;
        var bank = Banks[index];
        StopWhere(voice => bank.Cue(voice.Cue!.Cue.name) == voice.Cue);
        bank.Unload();
        Banks.RemoveAt(index);
        return true;
    }

    public static void SetSwitch(string group, string state, SceneObject? emitter) => values.Switch(emitter, group, state);

    public static void SetParameter(string name, float value, SceneObject? emitter) => values.Set(emitter, name, value);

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
            mixer.PassTime(Clock.UnscaledFrameTime);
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
