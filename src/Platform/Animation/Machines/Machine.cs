/*
 * Builds a machine from a content element in a fixed order: declared parameters, then explicit
 * layers, then states and transitions directly under the root, which form a layer of their own.
 * Parameters are keyed by the hash of their name, and reading a layer can add triggers to them
 * through Trigger.
 */
using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// An animation state machine with its states, clips and transitions. A simple file only assigns clips to triggers. Other files
/// define parameters and layers.
/// </summary>
public sealed class Machine : DataAsset, ICustomContent
{
    private readonly Dictionary<int, MachineParameter> parameters = [];

    public IReadOnlyList<MachineLayer> Layers { get; private set; } = [];

    public IEnumerable<MachineParameter> Parameters => parameters.Values;

    public MachineParameter? Parameter(int hash) => parameters.GetValueOrDefault(hash);

    void ICustomContent.ReadContent(ContentElement element)
    {
        // Parameters must exist before any layer is read, because a condition that names an
        // unknown one is reported and dropped.
        foreach (var child in element.Children.Where(child => child.Name == "Parameter"))
            Add(new MachineParameter(child["name"] ?? "", child.Get("type", ParameterKind.Trigger), child.Get("value", 0f)));

        var layers = new List<MachineLayer>();
        foreach (var child in element.Children.Where(child => child.Name == "Layer"))
            layers.Add(MachineLayer.Read(child, this));
        var shortcuts = element.Children.Where(child => child.Name is "On" or "State" or "To").ToList();
        // The root's own layer is read last but put first, so the explicit layers replace its
        // values. Triggers that only its "On" elements create are therefore still unknown to
        // conditions in the explicit layers.
        if (shortcuts.Count > 0)
            layers.Insert(0, MachineLayer.Read(element, this));
        Layers = layers;

        foreach (var child in element.Children.Where(child =>
            child.Name is not ("Parameter" or "Layer" or "On" or "State" or "To")))
        {
            child.Report($"A machine has no '{child.Name}'.");
        }
    }

    /// <summary>
    /// An existing parameter is returned unchanged, whatever its kind.
    /// </summary>
    internal MachineParameter Trigger(string name) =>
        Parameter(StateNames.Hash(name)) ?? Add(new MachineParameter(name, ParameterKind.Trigger, 0));

    /// <summary>
    /// A repeated name replaces the earlier parameter.
    /// </summary>
    private MachineParameter Add(MachineParameter parameter) => parameters[StateNames.Hash(parameter.Name)] = parameter;
}

public enum ParameterKind
{
    /// <summary>Stays set until a transition uses it.</summary>
    Trigger,
    Bool,
    Int,
    Float,
}

/// <param name="Value">The initial value. 1 means true.</param>
public sealed record MachineParameter(string Name, ParameterKind Kind, float Value)
{
    public int Hash { get; } = StateNames.Hash(Name);
}
