using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Threading;
using System.Threading.Tasks;
using Raylib_cs;

namespace Gloamcraft.Platform;

/// <summary>The output to the sound device. Without a device, the game continues silently.</summary>
internal sealed unsafe partial class SoundDevice : IDisposable
{
    private const int FadeMilliseconds = 60;
    private const int CloseTimeout = 2000;

    /// <summary>The part of the volume that Raylib leaves to each channel of a stream that is panned to the centre.</summary>
    private const float CentreVolume = 0.6875f;

    private static Mixer? source;

    private readonly AudioStream stream;

    private SoundDevice(Mixer mixer)
    {
        source = mixer;
        stream = Raylib.LoadAudioStream((uint)mixer.SampleRate, 32, 2);
        Raylib.SetAudioStreamVolume(stream, 1 / CentreVolume);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Returns null when there is no usable device. It can be slow, so it may be called on any thread.</summary>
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

    /// <summary>Waits briefly before closing the device, so that the last sounds fade out.</summary>
    public void Dispose()
    {
        source?.Suspended = true;
        Thread.Sleep(FadeMilliseconds);
        // Closing can block forever if the sound server has ended, so the wait is limited.
        Task.Run(Close).Wait(CloseTimeout);
        source = null;
    }

    private void Close()
    {
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames) => source?.Mix(new Span<float>(buffer, (int)frames * 2));

    /// <summary>Suppresses the messages that the ALSA library writes to the console when there is no sound card.</summary>
    private static void SilenceSearch()
    {
        try
        {
            SetErrorHandler(&Ignore);
        }
        catch (DllNotFoundException)
        {
            // Without the library there are no messages.
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format)
    {
    }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);
}
