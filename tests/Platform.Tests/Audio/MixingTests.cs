/*
 * Sends events through SoundStage to a bank whose cues share the recipe Hum, and checks when cues
 * start and what the mixed samples look like. Post hands over an event and then lets time pass in
 * frames of 0.1 s, each followed by a Render. Muted stages give start times, the others samples.
 * Clicks and Limiter are also tested alone, on computed waves.
 */
using System.Linq;

namespace Gloamcraft.Platform.Tests;

/// <summary>Tests that many simultaneous sounds are mixed without distortion.</summary>
public sealed class MixingTests
{
    private const string Bank = """
        <SoundBankFile>
          <buses><SoundBus name="Music" alone="true"/></buses>
          <sounds>
            <SoundCue name="Cry" files="Hum" limit="2"/>
            <SoundCue name="Swing" files="Hum" limit="2" full="DropNew"/>
            <SoundCue name="Breath" files="Hum" pause="0.25"/>
            <SoundCue name="Tune" files="Hum" bus="Music" loop="true" bar="0.5"/>
            <SoundCue name="Driving" files="Hum" bus="Music" loop="true" bar="0.5" entry="InStep"/>
          </sounds>
          <events>
            <SoundEvent names="CRY" play="Cry"/>
            <SoundEvent names="SWING" play="Swing"/>
            <SoundEvent names="BREATH" play="Breath"/>
            <SoundEvent names="TUNE" play="Tune"/>
            <SoundEvent names="DRIVING" play="Driving"/>
            <SoundEvent names="SILENCE" stop="Driving"/>
          </events>
        </SoundBankFile>
        """;

    /// <summary>
    /// Lasts 2 s, longer than the gaps between events, so repeated sounds overlap and reach their
    /// limit.
    /// </summary>
    private static readonly (string, string) Hum = ("Hum.xml", """
        <SoundRecipe length="2" room="0" peak="-6" loop="true">
          <layers><SoundLayer pitch="0 100" envelope="0 1, 2 1"/></layers>
        </SoundRecipe>
        """);

    /// <summary>
    /// A sound posted at 0 is heard at 0.1, after the first frame. Two Cries in one frame give one
    /// sound. Despite the limit of 2 a third Cry starts, whereas DropNew refuses the third Swing.
    /// Breath needs a pause of 0.25, so after 0.1 the posts heard at 0.2 and 0.3 would come too
    /// early, and 0.4 is the next.
    /// </summary>
    [Theory]
    [InlineData("CRY CRY", 0, "Cry 0.1")]
    [InlineData("CRY CRY CRY", 0.1, "Cry 0.1, Cry 0.2, Cry 0.3")]
    [InlineData("SWING SWING SWING", 0.1, "Swing 0.1, Swing 0.2")]
    [InlineData("BREATH BREATH BREATH BREATH", 0.1, "Breath 0.1, Breath 0.4")]
    public void Repeated_sounds_have_a_minimum_distance_and_a_maximum_number(string events, double between, string expected)
    {
        using var stage = new SoundStage(Bank, isMute: true, Hum);
        foreach (var name in events.Split(' '))
            stage.Post(name, between);
        stage.Pass(0.1);
        Assert.Equal(expected, string.Join(", ", stage.Heard));
    }

    [Fact]
    public void Interrupted_sounds_do_not_click()
    {
        using var stage = new SoundStage(Bank, isMute: false, Hum);
        // The order provokes cuts: the third CRY exceeds the limit of 2, DRIVING replaces TUNE,
        // and SILENCE stops Driving.
        foreach (var name in (string[])["TUNE", "CRY", "CRY", "CRY", "DRIVING", "CRY", "SILENCE", "TUNE"])
            stage.Post(name, 0.7);
        AudioEngine.Suspend();
        stage.Pass(0.3);
        AudioEngine.WakeUp();
        stage.Pass(0.3);
        AudioEngine.UnloadBank(stage.BankId);
        stage.Pass(0.3);

        Assert.Empty(Clicks.In(stage.Samples));
        // Unloading the bank must have brought the music down to silence.
        Assert.Equal(0, stage.Samples[^1]);
    }

    /// <summary>Two equal versions must play in exact sync, so that switching between them cannot be heard.</summary>
    [Fact]
    public void Synchronised_music_continues_at_the_position_of_the_previous_piece()
    {
        // A rising pitch exposes a shift in time; with a constant tone, a shift by a whole period
        // would go unnoticed.
        var rising = ("Hum.xml", Hum.Item2.Replace("0 100", "0 100, 2 900"));
        float[] Hear(params string[] events)
        {
            using var stage = new SoundStage(Bank, isMute: false, rising);
            foreach (var name in events)
                stage.Post(name, 0.7);
            stage.Pass(2);
            return stage.Samples[^40000..];
        }

        // A second TUNE leaves the first one running, which gives the reference without a switch.
        Assert.All(Hear("TUNE", "DRIVING").Zip(Hear("TUNE", "TUNE")), pair => Assert.Equal(pair.Second, pair.First, 0.001f));
    }

    [Fact]
    public void Mixing_allocates_nothing()
    {
        using var stage = new SoundStage(Bank, isMute: false, Hum);
        foreach (var name in (string[])["TUNE", "CRY", "SWING"])
            stage.Post(name, 0.5);
        // Replaces the recording listener, whose growing list would count as garbage.
        AudioEngine.Listen(static _ => { });
        AudioEngine.Render();

        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 20; i++)
                AudioEngine.Render();
        }));
    }

    [Fact]
    public void Click_detector_finds_cuts()
    {
        // Two channels are interleaved, so i / 2 is the frame. Frames 5061 to 8999 are silent, and
        // Clicks reports the frames where the silence begins and ends.
        var samples = Enumerable.Range(0, 24000)
            .Select(i => i / 2 is > 5060 and < 9000 ? 0 : MathF.Sin(i / 2 * 0.026f) / 2).ToArray();
        Assert.Equal([5061, 9000], Clicks.In(samples));
    }

    [Fact]
    public void Limiter_reduces_loud_samples_and_leaves_quiet_ones_unchanged()
    {
        var limiter = new Limiter();
        var loudness = new[] { 0.5f, 3, 0.5f };
        // Three parts of 24000 stereo frames have 48000 values each, so i / 48000 picks the
        // loudness.
        var samples = Enumerable.Range(0, 3 * 24000 * 2)
            .Select(i => loudness[i / 48000] * MathF.Sin(i / 2 * MathF.Tau / 240)).ToArray();
        limiter.Apply(samples);

        Assert.Equal(0.5f, samples[..40000].Max(), 3);
        Assert.InRange(samples.Max(), 0.8f, 0.95f);
        // The tail starts 28000 values after the loud part, by when the limiter must have let go.
        Assert.Equal(0.5f, samples[^20000..].Max(), 2);
        Assert.Empty(Clicks.In(samples));
    }
}
