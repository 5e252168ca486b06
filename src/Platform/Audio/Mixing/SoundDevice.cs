using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Threading;
using System.Threading.Tasks;
using Raylib_cs;

namespace Gloamcraft.Platform;

/// <summary>The loudspeakers. Where there are none, the game goes on in silence.</summary>
internal sealed unsafe partial class SoundDevice : IDisposable
{
    private const int FadeMilliseconds = 60;
    private const int LongestFarewell = 2000;

    private static Mixer? source;

    private readonly AudioStream stream;

    private SoundDevice(Mixer mixer)
    {
        source = mixer;
        stream = Raylib.LoadAudioStream((uint)mixer.SampleRate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Null without a usable device. It may take a while, so any thread may call it.</summary>
    public static SoundDevice? Open(Mixer mixer)
    {
        if (OperatingSystem.IsLinux())
            SilenceSearch();
        Raylib.InitAudioDevice();
        if (Raylib.IsAudioDeviceReady())
            return new SoundDevice(mixer);
        EngineLog.Info("No sound device: the game plays in silence.");
        return null;
    }

    /// <summary>The last sounds have a moment to fade in what the device still wants.</summary>
    public void Dispose()
    {
        source?.Suspended = true;
        Thread.Sleep(FadeMilliseconds);
        // A device whose sound server has ended never answers.
        Task.Run(Close).Wait(LongestFarewell);
        source = null;
    }

    private void Close()
    {
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames) => source?.Mix(new Span<float>(buffer, (int)frames * 2));

    /// <summary>Where there is no sound card, the system's library fills the console with every place it looked at.</summary>
    private static void SilenceSearch()
    {
        try
        {
            SetErrorHandler(&Ignore);
        }
        catch (DllNotFoundException)
        {
            // Then it does not search either.
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format)
    {
    }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);
}
