using System.Globalization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>One parameter of a quest event, or the value that a quest requires for it.</summary>
public readonly record struct QuestParameter(ParameterKey Key, QuestValue Value)
{
    public ParameterCondition ToCondition(ParameterRelation relation) => new(relation, this);

    public Parameter ToProto() => new() { key = EnumUtil.NameOf(Key), value = Value.Text, type = Value.Type };
}

/// <summary>Every value is stored as text, in the form that is sent to the server.</summary>
public readonly record struct QuestValue(ParameterType Type, string Text)
{
    public int? Number => int.TryParse(Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;

    public static implicit operator QuestValue(bool value) => new(ParameterType.BoolParameter, value ? "true" : "false");

    public static implicit operator QuestValue(int value) => new(ParameterType.IntParameter, value.ToStringLookup());

    public static implicit operator QuestValue(SpellType value) => (int)value;

    /// <summary>In the protocol, unit types are sent with the parameter type for booleans.</summary>
    public static implicit operator QuestValue(UnitType value) => new(ParameterType.BoolParameter, EnumUtil.NameOf(value));

    public static implicit operator QuestValue(WizardType value) =>
        new(ParameterType.SpellcasterParameter, EnumUtil.NameOf(value));
}
