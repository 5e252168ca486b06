using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Gloamcraft.Platform;

/// <summary>The loudspeakers. Where there are none, the game goes on in silence.</summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private static Mixer? source;

    private readonly AudioStream stream;

    private SoundDevice(Mixer mixer)
    {
        source = mixer;
        stream = Raylib.LoadAudioStream((uint)mixer.SampleRate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Null without a usable device.</summary>
    public static SoundDevice? Open(Mixer mixer)
    {
        Raylib.InitAudioDevice();
        if (Raylib.IsAudioDeviceReady())
            return new SoundDevice(mixer);
        Host.LogInfo("No sound device: the game plays in silence.");
        return null;
    }

    public void Dispose()
    {
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        source = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames) => source?.Mix(new Span<float>(buffer, (int)frames * 2));
}
