using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>A set of states, of which one is active at a time. Later layers replace the values of earlier ones.</summary>
public sealed class MachineLayer
{
    private readonly List<MachineState> states = [];

    public string Name { get; private init; } = "";

    public IReadOnlyList<MachineState> States => states;

    /// <summary>The initial state.</summary>
    public MachineState Start => states[0];

    /// <summary>Transitions that can start in any state.</summary>
    internal List<MachineTransition> FromAnywhere { get; } = [];

    public MachineState? Find(int hash) => states.Find(state => state.Hash == hash);

    internal static MachineLayer Read(ContentElement element, Machine machine)
    {
        var layer = new MachineLayer { Name = element["name"] ?? "Base" };
        foreach (var child in element.Children.Where(child => child.Name == "State"))
            layer.states.Add(MachineState.Read(child));
        // The state has no name, because a trigger with the same name would otherwise lead to it instead of its own clip.
        if (layer.states.Count == 0)
            layer.states.Add(new MachineState(""));

        foreach (var child in element.Children)
        {
            switch (child.Name)
            {
                case "State":
                    var state = layer.Find(StateNames.Hash(child["name"] ?? ""))!;
                    foreach (var way in child.Children.Where(way => way.Name == "To"))
                        state.Transitions.Add(layer.ReadTransition(way, machine));
                    break;
                case "To":
                    layer.FromAnywhere.Add(layer.ReadTransition(child, machine));
                    break;
                case "On":
                    layer.AddShortcut(child, machine);
                    break;
            }
        }

        return layer;
    }

    /// <summary>Adds a trigger, a state with the same name that plays the clip, and a transition to it from any state.</summary>
    private void AddShortcut(ContentElement element, Machine machine)
    {
        var trigger = element["trigger"] ?? "";
        if (trigger == "")
            element.Report("'On' needs a trigger.");
        var state = Find(StateNames.Hash(trigger));
        if (state == null)
            states.Add(state = MachineState.Read(element, trigger));
        var condition = new MachineCondition(machine.Trigger(trigger), Comparison.IsSet, 0);
        FromAnywhere.Add(new MachineTransition(state, [condition], null, element.Get("fade", 0f)));
    }

    private MachineTransition ReadTransition(ContentElement element, Machine machine)
    {
        var target = Find(StateNames.Hash(element["state"] ?? ""));
        if (target == null)
            element.Report($"There is no state '{element["state"]}' in the layer '{Name}'.");
        var conditions = new List<MachineCondition>();
        foreach (var text in (element["when"] ?? "").Split(
            '&', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (MachineCondition.Read(text, machine) is { } condition)
                conditions.Add(condition);
            else
                element.Report($"'{text}' is no condition on a declared parameter.");
        }

        float? end = element["at"] == null ? null : element.Get<float>("at");
        if (end == null && conditions.Count == 0)
            end = 1;
        return new MachineTransition(target ?? Start, [.. conditions], end, element.Get("fade", 0f));
    }
}
