using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>Plays a score into a mix.</summary>
internal sealed class TuneRenderer(float[] mix, Score score)
{
    /// <summary>The maximum random delay of a note in seconds, which makes the music sound less mechanical.</summary>
    private const float MaxDelay = 0.008f;

    /// <summary>The maximum random change of a note's loudness in decibels.</summary>
    private const float MaxLevelChange = 0.8f;

    /// <summary>The number of different versions of each stroke on a drum or bell. No two real strokes are equal.</summary>
    private const int Takes = 3;

    /// <summary>The difference in pitch between two takes, in semitones.</summary>
    private const float TakePitch = 0.08f;

    /// <summary>
    /// The maximum random change in loudness of each layer of a stroke, in decibels. It changes the colour of the sound.
    /// </summary>
    private const float MaxLayerChange = 1.5f;

    private readonly float secondsPerBeat = 60 / score.Tempo;

    // Caches rendered notes, because drums and accompaniments repeat the same few.
    private readonly Dictionary<(SoundLayer Layer, int Key, int Held, int Take), float[]> played = [];
    private Noise noise = new(score.Bars);
    private int take;

    public void Play(List<(TunePart Part, List<TuneNote> Notes)> parts)
    {
        foreach (var (part, notes) in parts)
        {
            foreach (var note in notes)
                Play(part, note);
            played.Clear();
        }
    }

    private void Play(TunePart part, TuneNote note)
    {
        if (part.instrument is not { } instrument)
            return;
        var start = note.Beat * secondsPerBeat + (1 + noise.Next()) / 2 * MaxDelay;
        var level = part.level + note.Level + noise.Next() * MaxLevelChange;
        // Never the same take twice in a row.
        take = instrument.IsStruck ? (take + (noise.Next() < 0 ? 1 : 2)) % Takes : 0;
        foreach (var layer in instrument.layers)
        {
            var pan = Math.Clamp(part.pan + layer.pan, -1, 1);
            var layerLevel = layer.level + level + (instrument.IsStruck ? noise.Next() * MaxLayerChange : 0);
            LayerRenderer.Add(mix, Sound(instrument, layer, note), start + layer.start, layerLevel, pan);
        }
    }

    private float[] Sound(SoundInstrument instrument, SoundLayer layer, TuneNote note)
    {
        var held = instrument.IsStruck ? float.PositiveInfinity : note.Length * secondsPerBeat;
        var key = (layer, note.Key, (int)MathF.Min(held * 1000, int.MaxValue), take);
        if (played.TryGetValue(key, out var sound))
            return sound;
        played[key] = sound = LayerRenderer.Render(
            layer, Notes.PitchOf(note.Key) * MathF.Pow(2, take * TakePitch / 12), held, instrument.release, take);
        if (layer.vowel != Vowel.None)
            Even(sound);
        return sound;
    }

    /// <summary>
    /// Gives all sung notes the same loudness, because the vowel filter makes some of them much louder than others.
    /// </summary>
    private static void Even(float[] sung)
    {
        const float Strength = 0.3f;
        var gain = Strength / MathF.Max(MathF.Sqrt(sung.Sum(sample => sample * sample) / sung.Length), 1e-6f);
        for (var i = 0; i < sung.Length; i++)
            sung[i] *= gain;
    }
}
