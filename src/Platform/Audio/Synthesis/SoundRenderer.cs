using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>Renders recipes to samples. The same recipe always has the same result.</summary>
public static class SoundRenderer
{
    public const int SampleRate = 24000;

    private const float RoomTail = 0.6f;

    /// <summary>How long notes may continue after the end of a loop, in seconds.</summary>
    private const float LoopTail = 3;

    public static SoundData Render(SoundRecipe recipe)
    {
        var frames = Math.Max(1, (int)MathF.Round(recipe.Seconds * SampleRate));
        var tail = recipe.loop ? LoopTail : recipe.room > 0 ? RoomTail : 0;
        var mix = new float[(frames + (int)(tail * SampleRate)) * 2];

        foreach (var layer in recipe.layers)
            LayerRenderer.Add(mix, LayerRenderer.Render(layer, 1), layer.start, layer.level, layer.pan);
        foreach (var phrase in recipe.phrases)
            AddPhrase(mix, phrase);
        if (recipe is Tune tune)
        {
            var score = new Score(tune);
            new TuneRenderer(mix, score).Play(score.Parts);
        }

        if (recipe.room > 0)
            Room.AddTo(mix, recipe.room);
        var kept = recipe.loop ? AddTailToStart(mix, frames) : CutSilence(mix, frames);
        SetLevel(kept, recipe);
        return new SoundData(kept, SampleRate);
    }

    private static void AddPhrase(float[] mix, SoundPhrase phrase)
    {
        foreach (var (beat, pitch) in Notes.Parse(phrase.notes))
        {
            foreach (var layer in phrase.layers)
            {
                var start = beat * 60 / phrase.tempo + layer.start;
                LayerRenderer.Add(mix, LayerRenderer.Render(layer, pitch), start, layer.level + phrase.level, layer.pan);
            }
        }
    }

    /// <summary>Adds everything after the end of a loop to its beginning.</summary>
    private static Span<float> AddTailToStart(float[] mix, int frames)
    {
        var loop = mix.AsSpan(0, frames * 2);
        for (var i = frames * 2; i < mix.Length; i++)
            loop[(i - frames * 2) % loop.Length] += mix[i];
        return loop;
    }

    /// <summary>Cuts off the end of the echo where it is too quiet to be heard.</summary>
    private static Span<float> CutSilence(float[] mix, int frames)
    {
        const float Inaudible = 0.012f;
        const int FadeFrames = SampleRate / 100;
        var threshold = mix.Max(MathF.Abs) * Inaudible;
        var end = mix.Length;
        while (end > frames * 2 && MathF.Abs(mix[end - 1]) < threshold)
            end--;
        end = Math.Min(end + (end & 1) + FadeFrames * 2, mix.Length);
        for (var i = 1; i <= FadeFrames * 2 && end - i >= frames * 2; i++)
            mix[end - i] *= i / (FadeFrames * 2f);
        return mix.AsSpan(0, end);
    }

    /// <summary>
    /// Sets the volume. For music it depends on the perceived loudness, and for other sounds on the loudest sample.
    /// </summary>
    private static void SetLevel(Span<float> mix, SoundRecipe recipe)
    {
        var (now, wanted) = recipe is Tune tune
            ? ((float)Loudness.Of(mix, SampleRate), tune.loudness)
            : (20 * MathF.Log10(Peak(mix)), recipe.peak);
        if (!float.IsFinite(now))
            return;
        var gain = MathF.Pow(10, (wanted - now) / 20);
        foreach (ref var sample in mix)
            sample *= gain;
    }

    private static float Peak(ReadOnlySpan<float> mix)
    {
        var peak = 0f;
        foreach (var sample in mix)
            peak = MathF.Max(peak, MathF.Abs(sample));
        return peak;
    }
}
