using System.Threading.Tasks;

namespace Gloamcraft.Platform;

/// <summary>The samples of one file of a cue. They are there once somebody has needed or prepared them; for any thread.</summary>
internal sealed class SoundSource(string path, Func<SoundData?> make)
{
    private Lazy<SoundData?> data = new(make);

    public string Path => path;

    public bool IsReady => data.IsValueCreated || Host.Options.IsMute;

    /// <summary>Null for a faulty sound. Whoever comes first waits until it is rendered.</summary>
    public SoundData? Data => data.Value;

    public void PrepareSoon()
    {
        var asked = data;
        if (!asked.IsValueCreated && !Host.Options.IsMute)
            Task.Run(() => asked.Value);
    }

    /// <summary>Gives the memory back. Voices that play it keep it as long.</summary>
    public void Forget()
    {
        if (data.IsValueCreated)
            data = new Lazy<SoundData?>(make);
    }
}
