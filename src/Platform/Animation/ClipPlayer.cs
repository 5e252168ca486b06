using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// Plays animation clips on its object and everything below it. Clips can fade into each other. They also play while the object
/// isn't visible.
/// </summary>
public sealed class ClipPlayer : Component, IAnimated, ICheckedContent
{
    public const float DefaultFade = 0.3f;

    [Authored] private Clip? clip;
    [Authored] private List<Clip> clips = [];
    [Authored] private bool playAutomatically = true;

    private readonly List<ClipState> states = [];
    private readonly List<ClipState> ended = new(4);
    private Pose? pose;

    /// <summary>The default clip.</summary>
    public Clip? Clip
    {
        get => clip.OrNull();
        set => clip = value;
    }

    internal IEnumerable<Clip> AuthoredClips => clips.Append(clip).OfType<Clip>();

    /// <summary>The state of a clip. It can be changed before and while the clip plays.</summary>
    public ClipState this[Clip wanted]
    {
        get
        {
            foreach (var state in states)
            {
                if (state.Clip == wanted)
                    return state;
            }

            states.Add(new ClipState(wanted));
            return states[^1];
        }
    }

    /// <summary>Returns the clip with this name from the content file's list.</summary>
    public Clip? Find(string name) =>
        clips.Find(known => known.Alive() && known.Name == name) ?? (clip.Alive() && clip.Name == name ? clip : null);

    public bool Play() => Play(Clip);

    /// <summary>Plays a clip from its start and stops all others.</summary>
    public bool Play(Clip? wanted) => CrossFade(wanted, 0);

    /// <summary>Fades to the clip, while all others fade out.</summary>
    public bool CrossFade(Clip? wanted, float seconds = DefaultFade)
    {
        if (!wanted.Alive())
            return false;
        var next = this[wanted];
        var othersPlay = false;
        foreach (var state in states)
        {
            if (state == next || !state.IsPlaying)
                continue;
            state.End(seconds);
            othersPlay |= state.IsPlaying;
        }

        next.Begin(othersPlay ? seconds : 0);
        return true;
    }

    public bool CrossFade(string name, float seconds = DefaultFade) => CrossFade(Find(name), seconds);

    /// <summary>Stops all clips. The objects keep their current pose.</summary>
    public void Stop()
    {
        foreach (var state in states)
            state.Stop();
    }

    public bool IsPlaying() => states.Exists(static state => state.IsPlaying);

    public bool IsPlaying(Clip wanted) => this[wanted].IsPlaying;

    /// <summary>Pauses the playing clips until their speed is set again.</summary>
    public void Freeze()
    {
        foreach (var state in states)
        {
            if (state.IsPlaying)
                state.Speed = 0;
        }
    }

    /// <summary>Immediately applies the pose of the current time.</summary>
    public void Sample()
    {
        pose ??= new Pose(SceneObject);
        foreach (var state in states)
        {
            if (state.IsPlaying)
                pose.Add(state.Clip, state.Place, state.Weight);
        }

        pose.Apply();
    }

    void ICheckedContent.Check(Action<string> report) => AnimationChecks.ExpectListeners(this, AuthoredClips, report);

    void IAnimated.Animate(float seconds)
    {
        if (!IsPlaying())
            return;
        for (var i = 0; i < states.Count; i++)
        {
            var state = states[i];
            if (!state.IsPlaying)
                continue;
            var before = state.Time;
            var goesOn = state.Advance(seconds);
            var now = state.Time;
            ClipEvents.Raise(SceneObject, state.Clip, before, now, state.Loops);
            if (!this.Alive())
                return;
            // An event at the end of the clip may have started it again.
            if (!goesOn && state.Time == now)
                ended.Add(state);
        }

        Sample();
        foreach (var state in ended)
            state.Stop();
        ended.Clear();
    }

    protected internal override void EngineEnable()
    {
        AnimationPart.Add(this);
        if (playAutomatically && !IsPlaying())
            Play();
    }

    protected internal override void EngineDisable() => AnimationPart.Remove(this);
}
