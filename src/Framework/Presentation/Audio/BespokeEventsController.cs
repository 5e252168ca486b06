using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Adds sound events to clips once per run, and posts them when they are reached.</summary>
public sealed class BespokeEventsController : SceneBehaviourProxy
{
    private const string FtuePath = "Audio/BespokeEventSettings_FTUE";
    private const string NonFtuePath = "Audio/BespokeEventSettings_NON_FTUE";

    private static readonly HashSet<Clip?> InitializedClips = [];

    private Clip? previousClip;
    private float previousTime;

    public static BespokeEventSettings? BespokeAudioEventsFtue
    {
        get
        {
            var settings = NResources.Load<BespokeEventSettings>(FtuePath);
            if (!settings.Alive())
                EngineLog.Warning($"Bespoke Animation Audio Events not found at path: {FtuePath}");
            return settings;
        }
    }

    public static BespokeEventSettings? BespokeAudioEventsNonFtue =>
        NResources.IsValid(NonFtuePath) ? NResources.Load<BespokeEventSettings>(NonFtuePath) : null;

    /// <summary>Adds the events to the clips. If several entries name the same clip, only the first is used.</summary>
    public static void Initialize(bool ftue)
    {
        var entries = new List<BespokeEventSettings.AnimationClipData>();
        entries.AddRange(BespokeAudioEventsFtue?.CustomAnimationClipData ?? []);
        if (!ftue)
            entries.AddRange(BespokeAudioEventsNonFtue?.CustomAnimationClipData ?? []);
        foreach (var entry in entries.Where(entry => InitializedClips.Add(entry.Clip) && entry.Clip.Alive()))
        {
            try
            {
                foreach (var sound in entry.Events)
                    entry.Clip!.AddEvent(new ClipEvent(sound.Frame / entry.Clip.FrameRate, nameof(PostAudioEvent), sound.Name));
            }
            catch (Exception error)
            {
                NLog.FatalError("Error in BespokeEventsController.Awake", error);
            }
        }
    }

    public void PostAudioEvent(string eventName) => AudioSystem.PostEvent(eventName, SceneObject);

    /// <summary>
    /// Posts the events between the last call and this one. It is used for clips that are sampled and not played.
    /// </summary>
    public void PollAudioEventsManually(Clip? clip, float normalizedTime)
    {
        if (!clip.Alive())
            return;
        var time = clip.Length * normalizedTime;
        if (clip != previousClip || time < previousTime)
            previousTime = 0;
        foreach (var moment in clip.Events)
        {
            if (moment.Time >= previousTime && moment.Time < time
                && moment is { Method: nameof(PostAudioEvent), Argument: string eventName })
            {
                PostAudioEvent(eventName);
            }
        }

        previousTime = time;
        previousClip = clip;
    }
}
