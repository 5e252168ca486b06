using System.Globalization;
using System.Linq;

namespace Gloamcraft.Platform;

/// <param name="End">The normalised time from which on the transition is possible. Null means any time.</param>
/// <param name="Fade">The duration in seconds in which the old state fades out.</param>
internal sealed record MachineTransition(MachineState Target, MachineCondition[] Conditions, float? End, float Fade)
{
    /// <summary>
    /// True when taking the transition doesn't reset its conditions. It must not start in its own target, because it would repeat
    /// without end.
    /// </summary>
    public bool StaysOpen { get; } = End == null
        && Conditions.All(static condition => condition.Parameter.Kind != ParameterKind.Trigger);
}

internal enum Comparison
{
    IsSet,
    IsNotSet,
    Above,
    Below,
    Equal,
}

/// <summary>A condition on a parameter, such as "Hit", "!Alive", "Speed>0.5" or "Stage=2".</summary>
internal sealed record MachineCondition(MachineParameter Parameter, Comparison Comparison, float Value)
{
    public static MachineCondition? Read(string text, Machine machine)
    {
        var at = text.IndexOfAny(['>', '<', '=']);
        var name = (at < 0 ? text.TrimStart('!') : text[..at]).Trim();
        if (machine.Parameter(StateNames.Hash(name)) is not { } parameter)
            return null;
        if (at < 0)
            return new MachineCondition(parameter, text[0] == '!' ? Comparison.IsNotSet : Comparison.IsSet, 0);
        if (!float.TryParse(text.AsSpan(at + 1), NumberStyles.Float, CultureInfo.InvariantCulture, out var value))
            return null;
        var comparison = text[at] switch { '>' => Comparison.Above, '<' => Comparison.Below, _ => Comparison.Equal };
        return new MachineCondition(parameter, comparison, value);
    }

    public bool Holds(float now) => Comparison switch
    {
        Comparison.IsSet => now != 0,
        Comparison.IsNotSet => now == 0,
        Comparison.Above => now > Value,
        Comparison.Below => now < Value,
        _ => Scalar.Approximately(now, Value),
    };
}
