/*
 * Plays one layer of a state machine, tracking the time in its current state and cross-fading from
 * the state it has just left. Advance first follows transitions whose conditions hold, then moves
 * time on and raises clip events. AddTo then samples the clips into the pose. The entered flag
 * ensures that behaviours hear of an exit only after an entry.
 */
using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>The current state of a layer, and the previous state while it fades out.</summary>
internal sealed class RunningLayer
{
    private readonly StateMachine machine;
    private readonly MachineLayer layer;
    private readonly int index;
    private readonly Dictionary<MachineState, List<StateBehaviour>> behaviours = [];

    private MachineState state;
    private float time;
    private MachineState? fading;
    private float fadingTime;
    private float fade, fadeLength;
    private bool entered;

    public RunningLayer(StateMachine machine, MachineLayer layer, int index)
    {
        this.machine = machine;
        this.layer = layer;
        this.index = index;
        state = layer.Start;
        foreach (var known in layer.States.Where(known => known.Behaviours.Count > 0))
            behaviours[known] = [.. known.Behaviours.Select(behaviour => Content.Clone(behaviour))];
    }

    public IEnumerable<StateBehaviour> Behaviours => behaviours.Values.SelectMany(list => list);

    public StateInfo Info => InfoOf(state, time);

    public void Restart()
    {
        // The exit must be reported while state and entered still describe the state being left.
        // Clearing entered then makes the next Advance report the entry into the start state.
        NotifyBehaviours(entering: false);
        state = layer.Start;
        time = 0;
        fading = null;
        entered = false;
    }

    public bool Play(int hash, float normalizedTime)
    {
        if (layer.Find(hash) is not { } wanted)
            return false;
        Enter(wanted, 0);
        // Enter sets the time to 0, so the requested time can only be applied after it.
        time = normalizedTime * Length(wanted);
        return true;
    }

    public void Seek(float normalizedTime) => time = normalizedTime * Length(state);

    public void Advance(float seconds)
    {
        if (!entered)
        {
            entered = true;
            NotifyBehaviours(entering: true);
        }

        // Several transitions can follow each other in one frame. The limit prevents an endless loop.
        for (var i = 0; i <= layer.States.Count && Choose() is { } way; i++)
            Enter(way.Target, way.Fade);

        var before = time;
        time += seconds * SpeedOf(state);
        if (state.Clip is { } clip)
            ClipEvents.Raise(machine.SceneObject, clip, before, time, clip.Loops);
        if (fading == null)
            return;
        fadingTime += seconds * SpeedOf(fading);
        fade += seconds;
        if (fade >= fadeLength)
            fading = null;
    }

    public void AddTo(Pose pose)
    {
        // Enter sets fading only together with a positive fadeLength, so this never divides by
        // zero. After 0.05 s of a 0.2 s fade, the new state weighs 0.25 and the old one 0.75.
        var weight = fading == null ? 1 : fade / fadeLength;
        if (fading != null)
            AddTo(pose, fading, fadingTime, 1 - weight);
        AddTo(pose, state, time, weight);
    }

    private MachineTransition? Choose() => Choose(state.Transitions) ?? Choose(layer.FromAnywhere);

    private MachineTransition? Choose(List<MachineTransition> ways)
    {
        foreach (var way in ways)
        {
            var length = Length(state);
            // End is a fraction of the clip length: 0.75 of a 2 s clip blocks the transition until
            // 1.5 s. Without a clip length it is ignored.
            if ((way.End is { } end && length > 0 && time < end * length) || (way.StaysOpen && way.Target == state))
                continue;
            if (!machine.Fulfils(way.Conditions))
                continue;
            // Triggers are used up only when the transition is taken, so they survive when another
            // condition fails.
            machine.ResetTriggers(way.Conditions);
            return way;
        }

        return null;
    }

    private void Enter(MachineState next, float seconds)
    {
        NotifyBehaviours(entering: false);
        (fading, fadingTime, fade, fadeLength) = seconds > 0 ? (state, time, 0, seconds) : (null, 0, 0, 0);
        state = next;
        time = 0;
        entered = true;
        NotifyBehaviours(entering: true);
    }

    private void NotifyBehaviours(bool entering)
    {
        if (!entered || !behaviours.TryGetValue(state, out var listeners))
            return;
        foreach (var behaviour in listeners)
        {
            if (entering)
                behaviour.OnStateEnter(machine, Info);
            else
                behaviour.OnStateExit(machine, Info);
        }
    }

    private float SpeedOf(MachineState of) => of.SpeedHash is { } factor ? of.Speed * machine.GetFloat(factor) : of.Speed;

    private StateInfo InfoOf(MachineState of, float at)
    {
        var length = Length(of);
        return new StateInfo(of.Hash, index, length > 0 ? at / length : 0, of.Length);
    }

    /// <summary>The length of the clip in seconds.</summary>
    private static float Length(MachineState of) => of.Clip?.Length ?? 0;

    private void AddTo(Pose pose, MachineState of, float at, float weight)
    {
        var clips = of.Clips;
        if (clips.Count == 0)
            return;
        var share = 0f;
        var next = 0;
        if (clips.Count > 1)
        {
            // Relies on clips being in ascending order of At. With clips at 0, 1 and 3 and a value
            // of 1.5, next is 2 and share is (3 - 1.5) / 2 = 0.75, which goes to the clip at 1.
            // Beyond either end, one clip gets the whole weight.
            var value = machine.GetFloat(of.BlendHash);
            while (next < clips.Count - 1 && clips[next].At < value)
                next++;
            if (next > 0)
                share = Math.Clamp((clips[next].At - value) / MathF.Max(clips[next].At - clips[next - 1].At, 0.0001f), 0, 1);
        }

        // Blended clips are synchronised: all of them are at the same fraction of their length.
        var part = at / clips[0].Clip.Length;
        Add(pose, clips[next].Clip, part, weight * (1 - share));
        if (share > 0)
            Add(pose, clips[next - 1].Clip, part, weight * share);
    }

    /// <summary>
    /// Looping clips wrap, so a part of 2.25 samples at 0.25; others hold their last frame.
    /// </summary>
    private static void Add(Pose pose, Clip clip, float part, float weight) =>
        pose.Add(clip, (clip.Loops ? part - MathF.Floor(part) : Math.Clamp(part, 0, 1)) * clip.Length, weight);
}
