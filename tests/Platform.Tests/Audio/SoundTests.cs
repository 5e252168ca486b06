/*
 * Renders the sound recipes of the content and checks them against the values they declare, then
 * tests WaveFile, Notes, SoundNames and PluckedString with small examples. The recipe test gathers
 * one message per failing path, so a single run names them all.
 */
using System.Linq;

namespace Gloamcraft.Platform.Tests;

public class SoundTests
{
    /// <summary>
    /// How much quieter a sound may be on small loudspeakers, in LU. With a larger loss, it could not be heard on a laptop.
    /// </summary>
    private const double MostSmallLoss = 8;

    [Fact]
    public void Every_sound_recipe_has_its_stated_loudness_and_length_also_on_small_loudspeakers()
    {
        Content.Open();
        var paths = Content.List("Audio").Where(path => Content.Load<SoundRecipe>(path) != null).ToList();
        // An empty list would let the test pass without checking anything.
        Assert.NotEmpty(paths);
        var wrong = paths.AsParallel().SelectMany(path =>
        {
            var recipe = Content.Load<SoundRecipe>(path)!;
            var sound = SoundRenderer.Render(recipe);
            // A tune is judged by its loudness, with a peak of at most -3 dB; another recipe must
            // meet its stated peak within 0.1 dB.
            var loud = recipe is Tune tune
                ? Math.Abs(Loudness.Of(sound.Samples, sound.SampleRate) - tune.loudness) > 0.1 || sound.PeakDecibels > -3
                : MathF.Abs(sound.PeakDecibels - recipe.peak) > 0.1f;
            // A loop must have its exact length; other sounds may ring on but not end early.
            var length = recipe.loop
                ? MathF.Abs(sound.Seconds - recipe.Seconds) > 0.001f
                : sound.Seconds < recipe.Seconds - 0.001f;
            // Comparisons with NaN are false, so the checks above could let such samples pass.
            var broken = sound.Samples.Any(sample => !float.IsFinite(sample));
            var deep = recipe is not Tune && SmallLoudspeaker.LossOf(sound) > MostSmallLoss;
            return loud || length || broken || deep
                ? new[] { $"{path}: {sound.PeakDecibels} dB, {sound.Seconds} s, {(deep ? "lost on a small loudspeaker" : "")}" }
                : [];
        }).ToList();
        Assert.Empty(wrong);
    }

    [Fact]
    public void Wave_file_is_read_as_written()
    {
        var sound = new SoundData([0f, 0.5f, -1f, 1f, 0.25f, -0.25f], 24000);
        var read = WaveFile.Read(WaveFile.Write(sound.Samples, sound.SampleRate, 2));
        Assert.Equal(24000, read.SampleRate);
        Assert.All(sound.Samples.Zip(read.Samples), pair => Assert.Equal(pair.First, pair.Second, 3));
    }

    /// <summary>
    /// In equal temperament, Bb2 lies 23 semitones below A4, and 440 * 2^(-23/12) = 116.54.
    /// </summary>
    [Theory]
    [InlineData("A4", 440f)]
    [InlineData("C4", 261.63f)]
    [InlineData("Bb2", 116.54f)]
    [InlineData("F#3", 185f)]
    public void Note_names_are_converted_to_frequencies(string note, float pitch) => Assert.Equal(pitch, Notes.PitchOf(note), 1);

    /// <summary>
    /// A star may stand for nothing, as after ENTER_SCENE_, but the pattern must cover the whole
    /// name: UI_PRESS lacks a second underscore, and PRESSED has letters left over.
    /// </summary>
    [Theory]
    [InlineData("UI_SHOP_BUY_PRESS", "UI_*_PRESS", true)]
    [InlineData("UI_PRESS", "UI_*_PRESS", false)]
    [InlineData("UI_A_PRESSED", "UI_*_PRESS", false)]
    [InlineData("ENTER_SCENE_", "ENTER_SCENE_*", true)]
    [InlineData("A_B_C_END", "*_B_*END", true)]
    public void Patterns_match_event_names(string name, string pattern, bool matches) =>
        Assert.Equal(matches, SoundNames.Matches(name, pattern));

    /// <summary>
    /// A plucked string is simulated by a delay line with a whole number of samples, which is inexact at high pitches.
    /// </summary>
    [Theory]
    [InlineData(880f)]
    [InlineData(587.33f)]
    [InlineData(440f)]
    public void Plucked_string_has_the_right_pitch_and_no_offset(float pitch)
    {
        var voice = PluckedString.Render(SoundRenderer.SampleRate, pitch);
        Assert.Equal(0, voice.Average(), 0.01f);

        // By then, only the lowest partial can still be heard.
        var rises = Enumerable.Range(voice.Length / 4, voice.Length / 4).Where(i => voice[i] < 0 && voice[i + 1] >= 0)
            .Select(i => i + voice[i] / (voice[i] - voice[i + 1])).ToList();
        // Interpolation places each rise between two samples: -1 followed by 3 adds 0.25. The
        // first and last of n rises enclose n - 1 periods.
        var heard = (rises.Count - 1) * SoundRenderer.SampleRate / (rises[^1] - rises[0]);
        // The difference is in cents, 1200 to the octave; 3 cents are about 0.8 Hz at 440 Hz.
        Assert.Equal(0, 1200 * MathF.Log2(heard / pitch), 3f);
    }
}
