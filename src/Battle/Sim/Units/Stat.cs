/*
 * Keeps a base value, the sum of its modifiers and the result in step, so that reading the result
 * costs no calculation.
 */
namespace Gloamcraft.Battle;

/// <summary>One attribute of a unit: its base value, and the value after the modifiers of this tick.</summary>
[ShouldBeSerialized]
public sealed partial class Stat
{
    [Streamed] private NFloat baseValue;
    [Streamed] private NFloat value;
    [Streamed] private StatModifier modifier;

    public Stat()
    {
    }

    public Stat(NFloat initial) => baseValue = value = initial;

    public NFloat BaseValue
    {
        get => baseValue;
        set
        {
            baseValue = value;
            this.value = modifier.ApplyOn(value);
        }
    }

    public NFloat Value => value;

    public static implicit operator NFloat(Stat stat) => stat.value;

    public void ResetModifier()
    {
        modifier = default;
        value = baseValue;
    }

    public void ApplyModifier(in StatModifier added)
    {
        // Modifiers are combined first and then applied to the base, not to the already modified
        // value.
        modifier += added;
        value = modifier.ApplyOn(baseValue);
    }

    public void MakePermanent()
    {
        // With base 10 and an increase of 3, the base becomes 13, and a later reset keeps 13.
        baseValue = value;
        modifier = default;
    }
}
