namespace Gloamcraft.Platform;

/// <summary>Renders one layer of a recipe and adds it to the mix.</summary>
internal static class LayerRenderer
{
    private const float VibratoRate = 5.3f;
    private static readonly List<float> OnePartial = [1];

    /// <param name="pitchFactor">1, or the pitch of the note that the layer plays.</param>
    /// <param name="extraLevel">Decibels on top of the layer's own.</param>
    public static void AddTo(float[] mix, SoundLayer layer, float start, float pitchFactor, float extraLevel)
    {
        var first = (int)(start * SoundRenderer.SampleRate);
        var length = layer.envelope.Keys.IsEmpty ? 0 : layer.envelope.Keys[^1].Time;
        var frames = Math.Min((int)(length * SoundRenderer.SampleRate), mix.Length / 2 - first);
        if (frames <= 0)
            return;

        var voice = Voice(layer, frames, pitchFactor);
        Filter(voice, layer);
        var gain = MathF.Pow(10, (layer.level + extraLevel) / 20);
        var left = gain * MathF.Sqrt((1 - layer.pan) / 2);
        var right = gain * MathF.Sqrt((1 + layer.pan) / 2);
        for (var i = 0; i < frames; i++)
        {
            var sample = voice[i] * layer.envelope.Evaluate(i / (float)SoundRenderer.SampleRate);
            mix[(first + i) * 2] += sample * left;
            mix[(first + i) * 2 + 1] += sample * right;
        }
    }

    private static float[] Voice(SoundLayer layer, int frames, float pitchFactor)
    {
        if (layer.wave == SoundWave.Pluck)
            return PluckedString.Render(frames, layer.pitch.Evaluate(0) * pitchFactor);

        var voice = new float[frames];
        var random = new Noise(frames);
        var partials = layer.partials.Count > 0 ? layer.partials : OnePartial;
        for (var p = 0; p < partials.Count; p++)
            AddPartial(voice, layer, partials[p], p, pitchFactor, ref random);
        return voice;
    }

    private static void AddPartial(float[] voice, SoundLayer layer, float ratio, int index, float pitchFactor, ref Noise random)
    {
        // Higher partials of struck things are weaker and die sooner.
        var level = 1f / (1 + index);
        var decay = MathF.Exp(-index * 3f / voice.Length);
        var phase = 0f;
        for (var i = 0; i < voice.Length; i++, level *= decay)
        {
            var time = i / (float)SoundRenderer.SampleRate;
            var pitch = layer.pitch.Evaluate(time) * pitchFactor * ratio;
            if (layer.vibrato > 0)
                pitch *= MathF.Pow(2, layer.vibrato / 12 * MathF.Sin(MathF.Tau * VibratoRate * time));
            phase += pitch / SoundRenderer.SampleRate;
            phase -= MathF.Floor(phase);
            voice[i] += level * Wave(layer.wave, phase, ref random);
        }
    }

    private static float Wave(SoundWave wave, float phase, ref Noise random) => wave switch
    {
        SoundWave.Sine => MathF.Sin(MathF.Tau * phase),
        SoundWave.Triangle => 4 * MathF.Abs(phase - 0.5f) - 1,
        SoundWave.Saw => 2 * phase - 1,
        SoundWave.Square => phase < 0.5f ? 1 : -1,
        _ => random.Next(),
    };

    private static void Filter(float[] voice, SoundLayer layer)
    {
        if (layer.vowel != Vowel.None)
            Formants.Apply(voice, layer.vowel);
        if (layer.filter == SoundFilter.None)
            return;
        var filter = new StateFilter();
        for (var i = 0; i < voice.Length; i++)
        {
            if (i % 32 == 0)
                filter.Tune(layer.cutoff.Evaluate(i / (float)SoundRenderer.SampleRate), layer.resonance);
            voice[i] = filter.Next(voice[i], layer.filter);
        }
    }
}
