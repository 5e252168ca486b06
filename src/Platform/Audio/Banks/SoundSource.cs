using System.Threading.Tasks;

namespace Gloamcraft.Platform;

/// <summary>
/// The samples of a sound file, which are rendered when they are first needed or prepared. It may be used on any thread.
/// </summary>
internal sealed class SoundSource(string path, Func<SoundData?> make)
{
    private Lazy<SoundData?> data = new(make);

    public string Path => path;

    public bool IsReady => data.IsValueCreated || Host.Options.IsMute;

    /// <summary>The samples, or null when the sound is invalid. The first access waits until the sound is rendered.</summary>
    public SoundData? Data => data.Value;

    public void PrepareSoon()
    {
        var asked = data;
        if (!asked.IsValueCreated && !Host.Options.IsMute)
            Task.Run(() => asked.Value);
    }

    /// <summary>Releases the memory. It stays in use until the voices that play the sound have ended.</summary>
    public void Forget()
    {
        if (data.IsValueCreated)
            data = new Lazy<SoundData?>(make);
    }
}
