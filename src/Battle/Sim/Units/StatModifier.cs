namespace Gloamcraft.Battle;

/// <summary>The combined effect of active spells on one attribute in one tick. The default value changes nothing.</summary>
public struct StatModifier
{
    /// <summary>Added after the relative increase.</summary>
    public NFloat Absolute;

    /// <summary>0.25 adds a quarter of the base value.</summary>
    public NFloat RelativeToBase;

    /// <summary>0.25 reduces the result by a quarter.</summary>
    public NFloat RelativeDecrease;

    public NFloat SetBaseTo;
    public bool UseSetBaseTo;
    public bool InvertValue;

    public static StatModifier AbsoluteIncrease(NFloat amount) => new() { Absolute = amount };

    public static StatModifier RelativeIncrease(NFloat fraction) => new() { RelativeToBase = fraction };

    public static StatModifier DecreaseRelative(NFloat fraction) =>
        new() { RelativeDecrease = fraction > NFloat.One ? NFloat.One : fraction };

    public static StatModifier Invert() => new() { InvertValue = true };

    public static StatModifier SetBaseToNewValue(NFloat value) => new() { SetBaseTo = value, UseSetBaseTo = true };

    public readonly NFloat ApplyOn(NFloat baseValue)
    {
        if (UseSetBaseTo)
            baseValue = SetBaseTo;
        var result = Absolute + baseValue * (NFloat.One + RelativeToBase);
        result *= NFloat.One - RelativeDecrease;
        return InvertValue ? -result : result;
    }

    /// <summary>
    /// Increases are added. Of the decreases only the strongest counts, and of the replaced base values only the first.
    /// </summary>
    public static StatModifier operator +(in StatModifier a, in StatModifier b) => new()
    {
        Absolute = a.Absolute + b.Absolute,
        RelativeToBase = a.RelativeToBase + b.RelativeToBase,
        RelativeDecrease = MathNFloat.Max(a.RelativeDecrease, b.RelativeDecrease),
        SetBaseTo = a.UseSetBaseTo ? a.SetBaseTo : b.UseSetBaseTo ? b.SetBaseTo : NFloat.Zero,
        UseSetBaseTo = a.UseSetBaseTo || b.UseSetBaseTo,
        InvertValue = a.InvertValue || b.InvertValue,
    };
}
