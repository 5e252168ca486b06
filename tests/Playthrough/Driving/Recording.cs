using System.IO;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Records the samples that the program sends to the loudspeakers. This needs <see cref="PlayOptions.Sounds"/>.
/// </summary>
public sealed class Recording : IDisposable
{
    private readonly List<float> samples = [];

    public Recording() => AudioEngine.Listen(samples.AddRange);

    public SoundReport Report => SoundReport.Of([.. samples], SoundRenderer.SampleRate);

    public void Save(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, WaveFile.Write([.. samples], SoundRenderer.SampleRate, 2));
    }

    public void Dispose() => AudioEngine.Listen(null);
}
