using System.Linq;
using System.Runtime.CompilerServices;
using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>
/// A cue with its sounds, the sound that it has played last, and the time from which it may start again. Recipes are rendered on
/// another thread. A sound that is played before it is rendered starts with a delay.
/// </summary>
internal sealed class LoadedCue
{
    /// <summary>
    /// Shares rendered sounds between banks, because many recipes are used by several banks that replace each other.
    /// </summary>
    private static readonly ConditionalWeakTable<SoundRecipe, SoundSource> Rendered = [];

    private readonly SoundSource[] sources;
    private int last = -1;

    public LoadedCue(SoundCue cue, SoundBank bank, Bundle bundle)
    {
        Cue = cue;
        Bank = bank;
        sources = [.. cue.files.Select(path => Source(path, bundle))];
    }

    public SoundCue Cue { get; }

    public SoundBank Bank { get; }

    public SoundBus? Bus { get; set; }

    /// <summary>The time on <see cref="Clock.RealTime"/> from which the cue may start again.</summary>
    public double PauseEnd { get; private set; } = double.NegativeInfinity;

    /// <summary>Renders missing sounds one after the other, so that only one processor core is used.</summary>
    public static void PrepareSoon(IReadOnlyList<LoadedCue> cues, Func<bool> isWanted)
    {
        void Prepare()
        {
            foreach (var source in cues.SelectMany(cue => cue.sources))
            {
                if (!isWanted())
                    return;
                _ = source.Data;
            }
        }

        if (!Host.Options.IsMute)
            new Thread(Prepare) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Sounds" }.Start();
    }

    public void BeginPause(Random random) => PauseEnd = Clock.RealTime + Cue.pause + random.NextSingle() * Cue.pauseSpread;

    public void EndPause() => PauseEnd = double.NegativeInfinity;

    public void Forget() => Array.ForEach(sources, static source => source.Forget());

    public SoundCase? CaseFor(string? state)
    {
        foreach (var candidate in Cue.cases)
        {
            if (candidate.states.Contains(state!))
                return candidate;
        }

        return null;
    }

    public SoundSource? Choose(string? state, Random random)
    {
        if (sources.Length == 0)
            return null;
        last = Cue.mode switch
        {
            CueMode.Sequence => (last + 1) % sources.Length,
            CueMode.Switch =>
                Math.Max(
                    0, Cue.files.FindIndex(file => state != null && file.EndsWith(state, StringComparison.OrdinalIgnoreCase))),
            _ when sources.Length == 1 => 0,
            _ => (last + 1 + random.Next(sources.Length - 1)) % sources.Length,
        };
        return sources[last];
    }

    /// <summary>Files are read immediately on the main thread, but rendering can run on any thread.</summary>
    private static SoundSource Source(string path, Bundle bundle)
    {
        if ((bundle.Load<SoundData>(path) ?? Content.Load<SoundData>(path)) is { } recorded)
            return new SoundSource(path, () => recorded);
        if ((bundle.Load<SoundRecipe>(path) ?? Content.Load<SoundRecipe>(path)) is { } recipe)
            return Rendered.GetValue(recipe, _ => new SoundSource(path, () => Render(recipe, path)));
        EngineLog.Error($"The sound '{path}' is missing.");
        return new SoundSource(path, static () => null);
    }

    private static SoundData? Render(SoundRecipe recipe, string path)
    {
        try
        {
            // In mute mode only the duration is needed.
            return Host.Options.IsMute ? SoundData.Silence(recipe.Seconds) : SoundRenderer.Render(recipe);
        }
        catch (Exception error)
        {
            EngineLog.Exception($"The sound '{path}' is faulty and stays silent: {error.Message}", error);
            return null;
        }
    }
}
