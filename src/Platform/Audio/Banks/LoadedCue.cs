using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// A cue with its sounds, and the memory of which came last. Recipes are rendered beside the main thread; a sound that is
/// played earlier begins when it is there.
/// </summary>
internal sealed class LoadedCue
{
    private readonly Lazy<SoundData?>[] sounds;
    private int last = -1;

    public LoadedCue(SoundCue cue, Bundle bundle)
    {
        Cue = cue;
        sounds = [.. cue.files.Select(path => Source(path, bundle))];
    }

    public SoundCue Cue { get; }

    public SoundBus? Bus { get; set; }

    /// <summary>Renders what is not rendered yet; for any thread.</summary>
    public void Prepare()
    {
        foreach (var sound in sounds)
            _ = sound.Value;
    }

    public SoundCase? CaseFor(string? state)
    {
        foreach (var candidate in Cue.cases)
        {
            if (candidate.states.Contains(state!))
                return candidate;
        }

        return null;
    }

    public Lazy<SoundData?>? Choose(string? state, Random random)
    {
        if (sounds.Length == 0)
            return null;
        last = Cue.mode switch
        {
            CueMode.Sequence => (last + 1) % sounds.Length,
            CueMode.Switch =>
                Math.Max(
                    0, Cue.files.FindIndex(file => state != null && file.EndsWith(state, StringComparison.OrdinalIgnoreCase))),
            _ when sounds.Length == 1 => 0,
            _ => (last + 1 + random.Next(sounds.Length - 1)) % sounds.Length,
        };
        return sounds[last];
    }

    /// <summary>Files are read at once, on the main thread; rendering may happen anywhere.</summary>
    private static Lazy<SoundData?> Source(string path, Bundle bundle)
    {
        if ((bundle.Load<SoundData>(path) ?? Content.Load<SoundData>(path)) is { } recorded)
            return new Lazy<SoundData?>(recorded);
        if ((bundle.Load<SoundRecipe>(path) ?? Content.Load<SoundRecipe>(path)) is { } recipe)
            return new Lazy<SoundData?>(() => Render(recipe, path));
        Host.LogError($"The sound '{path}' is missing.");
        return new Lazy<SoundData?>((SoundData?)null);
    }

    private static SoundData? Render(SoundRecipe recipe, string path)
    {
        try
        {
            return SoundRenderer.Render(recipe);
        }
        catch (Exception error)
        {
            Host.LogError($"The sound '{path}' is faulty and stays silent: {error.Message}", error);
            return null;
        }
    }
}
