using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// Runs a <see cref="Machine"/> on its object and everything below it. Parameters are set by name or by the name's hash, and
/// unknown ones are ignored. It pauses while the component is disabled, and restarts when the object was deactivated and
/// activated again.
/// </summary>
public sealed class StateMachine : Component, IAnimated, ICheckedContent
{
    [Authored] private Machine? machine;
    [Authored] private float speed = 1;

    private readonly Dictionary<int, float> values = [];
    private RunningLayer[] layers = [];
    private Pose? pose;

    public Machine? Machine
    {
        get => machine.OrNull();
        set
        {
            machine = value;
            Prepare();
        }
    }

    public float Speed
    {
        get => speed;
        set => speed = value;
    }

    internal IEnumerable<Clip> Clips =>
        Machine?.Layers.SelectMany(layer => layer.States).SelectMany(state => state.Clips).Select(blended => blended.Clip) ?? [];

    public void SetTrigger(string name) => SetTrigger(StateNames.Hash(name));

    public void SetTrigger(int hash) => Set(hash, 1);

    public void ResetTrigger(string name) => ResetTrigger(StateNames.Hash(name));

    public void ResetTrigger(int hash) => Set(hash, 0);

    public void SetBool(string name, bool value) => SetBool(StateNames.Hash(name), value);

    public void SetBool(int hash, bool value) => Set(hash, value ? 1 : 0);

    public void SetInteger(string name, int value) => Set(StateNames.Hash(name), value);

    public void SetFloat(string name, float value) => Set(StateNames.Hash(name), value);

    public void SetFloat(int hash, float value) => Set(hash, value);

    public bool GetBool(string name) => GetFloat(StateNames.Hash(name)) != 0;

    public float GetFloat(string name) => GetFloat(StateNames.Hash(name));

    public float GetFloat(int hash) => values.GetValueOrDefault(hash);

    public bool HasParameter(string name) => machine.Alive() && machine.Parameter(StateNames.Hash(name)) != null;

    /// <summary>Immediately activates a state. Returns false when the layer has no state with this name.</summary>
    public bool Play(string state, int layer = 0, float normalizedTime = 0) =>
        Play(StateNames.Hash(state), layer, normalizedTime);

    public bool Play(int stateHash, int layer = 0, float normalizedTime = 0)
    {
        Prepare(onlyOnce: true);
        return layer < layers.Length && layers[layer].Play(stateHash, normalizedTime);
    }

    /// <summary>Changes the time of the current state without raising events for its start or end.</summary>
    public void Seek(float normalizedTime, int layer = 0)
    {
        if (layer < layers.Length)
            layers[layer].Seek(normalizedTime);
    }

    public StateInfo CurrentState(int layer = 0)
    {
        Prepare(onlyOnce: true);
        return layer < layers.Length ? layers[layer].Info : default;
    }

    /// <summary>Returns the behaviours of all states.</summary>
    public IEnumerable<T> GetBehaviours<T>()
    {
        Prepare(onlyOnce: true);
        return layers.SelectMany(layer => layer.Behaviours).OfType<T>();
    }

    /// <summary>Advances the machine by the given time in one step.</summary>
    public void Advance(float seconds)
    {
        Prepare(onlyOnce: true);
        pose ??= new Pose(SceneObject);
        foreach (var layer in layers)
        {
            layer.Advance(seconds * speed);
            if (!this.Alive())
                return;
            layer.AddTo(pose);
            // Each layer is applied separately, so that later layers replace the values of earlier ones.
            pose.Apply();
        }
    }

    void ICheckedContent.Check(Action<string> report) => AnimationChecks.ExpectListeners(this, Clips, report);

    void IAnimated.Animate(float seconds) => Advance(seconds);

    protected internal override void EngineEnable()
    {
        AnimationPart.Add(this);
        Prepare(onlyOnce: true);
    }

    protected internal override void EngineDisable() => AnimationPart.Remove(this);

    internal override void Deactivated()
    {
        foreach (var layer in layers)
            layer.Restart();
        ResetValues();
    }

    internal bool Fulfils(MachineCondition[] conditions)
    {
        foreach (var condition in conditions)
        {
            if (!condition.Holds(GetFloat(condition.Parameter.Hash)))
                return false;
        }

        return true;
    }

    internal void ResetTriggers(MachineCondition[] conditions)
    {
        foreach (var condition in conditions)
        {
            if (condition.Parameter.Kind == ParameterKind.Trigger)
                values[condition.Parameter.Hash] = 0;
        }
    }

    private void Set(int hash, float value)
    {
        if (machine.Alive() && machine.Parameter(hash) != null)
        {
            Prepare(onlyOnce: true);
            values[hash] = value;
        }
    }

    private void Prepare(bool onlyOnce = false)
    {
        if ((onlyOnce && layers.Length > 0) || !machine.Alive())
            return;
        layers = [.. machine.Layers.Select((layer, index) => new RunningLayer(this, layer, index))];
        ResetValues();
    }

    private void ResetValues()
    {
        if (!machine.Alive())
            return;
        foreach (var parameter in machine.Parameters)
            values[parameter.Hash] = parameter.Value;
    }
}
