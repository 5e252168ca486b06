using System.Text;

namespace Gloamcraft.Platform.Tests;

/// <summary>A running sound engine with one sound bank. It records the sounds that start as text.</summary>
internal sealed class SoundStage : IDisposable
{
    private readonly Stage stage;
    private readonly List<float> samples = [];

    /// <param name="isMute">If true, sounds have only a duration. Otherwise their samples are rendered and recorded.</param>
    public SoundStage(string bank, bool isMute, params (string File, string Text)[] content)
    {
        stage = new Stage(content);
        Host.Options.IsMute = isMute;
        AudioEngine.Start(SoundRenderer.SampleRate);
        if (!isMute)
            AudioEngine.Listen(samples.AddRange);
        BankId = AudioEngine.LoadBank("Test", BundleWriter.Write([("Bank.xml", Encoding.UTF8.GetBytes(bank))]));
        AudioEngine.Heard += Note;
    }

    public uint BankId { get; }

    /// <summary>The cues that were played, each with the second at which it began.</summary>
    public List<string> Heard { get; } = [];

    public float[] Samples => [.. samples];

    public void Post(string name, double seconds = 0)
    {
        AudioEngine.Post(name, null);
        Pass(seconds);
    }

    public void Pass(double seconds)
    {
        const double Frame = 0.1;
        for (var passed = 0.0; passed < seconds - Frame / 2; passed += Frame)
        {
            stage.Step(Frame);
            AudioEngine.Render();
        }
    }

    public void Dispose()
    {
        AudioEngine.Heard -= Note;
        AudioEngine.Listen(null);
        AudioEngine.Stop();
        stage.Dispose();
    }

    private void Note(HeardSound sound) => Heard.Add(FormattableString.Invariant($"{sound.Cue} {sound.Time:0.0}"));
}
