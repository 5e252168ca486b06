namespace Gloamcraft.Platform;

/// <summary>Renders a layer of a recipe, and adds layers to a mix.</summary>
internal static class LayerRenderer
{
    private const float VibratoRate = 5.3f;

    /// <summary>The number of samples after which pitch and filter are updated.</summary>
    private const int StepFrames = 16;

    private static readonly List<float> OnePartial = [1];

    /// <param name="pitchFactor">A factor for the pitch. It is 1, or the pitch of the note that the layer plays.</param>
    /// <param name="held">
    /// The time in seconds after which the layer fades out. <paramref name="release"/> is the duration of the fade.
    /// </param>
    /// <param name="take">Selects other random numbers for noise.</param>
    public static float[] Render(
        SoundLayer layer, float pitchFactor, float held = float.PositiveInfinity, float release = 0, int take = 0)
    {
        var length = layer.envelope.Keys.IsEmpty ? 0 : MathF.Min(layer.envelope.Keys[^1].Time, held + release);
        var voice = Voice(layer, (int)(length * SoundRenderer.SampleRate), pitchFactor, take);
        Filter(voice, layer, pitchFactor);
        for (var i = 0; i < voice.Length; i++)
        {
            var time = i / (float)SoundRenderer.SampleRate;
            voice[i] *= layer.envelope.Evaluate(time);
            if (time > held)
                voice[i] *= 1 - (time - held) / release;
        }

        return voice;
    }

    /// <param name="level">In decibels.</param>
    /// <param name="pan">From -1 for left to 1 for right.</param>
    public static void Add(float[] mix, float[] sound, float start, float level, float pan)
    {
        var first = (int)(start * SoundRenderer.SampleRate);
        var frames = Math.Min(sound.Length, mix.Length / 2 - first);
        var gain = MathF.Pow(10, level / 20);
        var left = gain * MathF.Sqrt((1 - pan) / 2);
        var right = gain * MathF.Sqrt((1 + pan) / 2);
        for (var i = 0; i < frames; i++)
        {
            mix[(first + i) * 2] += sound[i] * left;
            mix[(first + i) * 2 + 1] += sound[i] * right;
        }
    }

    private static float[] Voice(SoundLayer layer, int frames, float pitchFactor, int take)
    {
        if (layer.wave == SoundWave.Pluck)
            return PluckedString.Render(frames, layer.pitch.Evaluate(0) * pitchFactor);

        var voice = new float[frames];
        var random = new Noise(frames + take);
        var partials = layer.partials.Count > 0 ? layer.partials : OnePartial;
        for (var p = 0; p < partials.Count; p++)
            AddPartial(voice, layer, partials[p] * pitchFactor, p, ref random);
        return voice;
    }

    private static void AddPartial(float[] voice, SoundLayer layer, float pitchFactor, int index, ref Noise random)
    {
        // Higher partials are weaker and fade faster, as in the sound of struck objects.
        var level = 1f / (1 + index);
        var decay = MathF.Exp(-index * 3f / voice.Length);
        var phase = 0f;
        var step = 0f;
        for (var i = 0; i < voice.Length; i++, level *= decay)
        {
            if (i % StepFrames == 0)
                step = PitchAt(layer, i / (float)SoundRenderer.SampleRate) * pitchFactor / SoundRenderer.SampleRate;
            phase += step;
            phase -= MathF.Floor(phase);
            voice[i] += level * Wave(layer.wave, phase, step, ref random);
        }
    }

    private static float PitchAt(SoundLayer layer, float time)
    {
        var pitch = layer.pitch.Evaluate(time);
        if (layer.vibrato <= 0)
            return pitch;
        var depth = layer.vibrato * (layer.vibratoDelay > 0 ? MathF.Min(1, time / layer.vibratoDelay) : 1);
        return pitch * MathF.Pow(2, depth / 12 * MathF.Sin(MathF.Tau * VibratoRate * time));
    }

    private static float Wave(SoundWave wave, float phase, float step, ref Noise random) => wave switch
    {
        SoundWave.Sine => MathF.Sin(MathF.Tau * phase),
        SoundWave.Triangle => 4 * MathF.Abs(phase - 0.5f) - 1,
        SoundWave.Saw => 2 * phase - 1 - Edge(phase, step),
        SoundWave.Square => (phase < 0.5f ? 1 : -1) + Edge(phase, step) - Edge(phase < 0.5f ? phase + 0.5f : phase - 0.5f, step),
        _ => random.Next(),
    };

    /// <summary>
    /// Returns the correction near the jump of a wave at phase 0. Without it, the sudden change would cause audible aliasing.
    /// </summary>
    private static float Edge(float phase, float step)
    {
        if (phase < step)
            return -(1 - phase / step) * (1 - phase / step);
        var left = (1 - phase) / step;
        return left < 1 ? (1 - left) * (1 - left) : 0;
    }

    private static void Filter(float[] voice, SoundLayer layer, float pitchFactor)
    {
        if (layer.vowel != Vowel.None)
            Formants.Apply(voice, layer.vowel);
        if (layer.filter == SoundFilter.None)
            return;
        var filter = new StateFilter();
        var follow = layer.follow > 0 ? MathF.Pow(pitchFactor / Notes.PitchOf("A4"), layer.follow) : 1;
        for (var i = 0; i < voice.Length; i++)
        {
            if (i % StepFrames == 0)
                filter.Tune(layer.cutoff.Evaluate(i / (float)SoundRenderer.SampleRate) * follow, layer.resonance);
            voice[i] = filter.Next(voice[i], layer.filter);
        }
    }
}
