using System.IO;
using System.Linq;

namespace Gloamcraft.Playthrough;

/// <summary>What the program would give to the loudspeakers.</summary>
public sealed class Recording
{
    private const int SampleRate = SoundRenderer.SampleRate;

    private readonly string file;
    private readonly List<float> samples = [];

    public Recording(string file)
    {
        this.file = file;
        AudioEngine.Listen(samples.AddRange);
    }

    public IReadOnlyList<float> Samples => samples;

    /// <summary>Writes the file, and says what there is to know about it.</summary>
    public string Finish()
    {
        AudioEngine.Listen(null);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, WaveFile.Write([.. samples], SampleRate, 2));
        return $"{file}: {SoundReport.Of([.. samples], SampleRate)}";
    }
}
