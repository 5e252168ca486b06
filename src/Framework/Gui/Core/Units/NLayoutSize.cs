/*
 * Holds a layout length as a type tag with two separate stores, one for a fraction and one for a
 * Dimension. The setters and TryParse write the tag together with the store it selects, and Value
 * reads back through the tag. CalculateValue turns the result into a plain number once the
 * reference size is known. This is a mutable struct, so a setter called on a copy leaves the
 * source unchanged.
 */
namespace Gloamcraft.Framework;

public enum SizeType
{
    NotInitialized = 0,
    Absolute = 1,
    Relative = 2,
}

/// <summary>A length in a layout. It is unset, absolute, or a fraction of a reference size.</summary>
public struct NLayoutSize : IParsable<NLayoutSize>
{
    public SizeType Type;
    public float RelativeSizeValue;
    public Dimension AbsoluteSizeValue;

    /// <summary>
    /// An unset size also reads RelativeSizeValue, so a leftover fraction can show up here. Check
    /// IsInitialized where that matters.
    /// </summary>
    public readonly float Value => Type == SizeType.Absolute ? AbsoluteSizeValue.ActualValue : RelativeSizeValue;
    public readonly bool IsAbsolute => Type == SizeType.Absolute;
    public readonly bool IsRelative => Type == SizeType.Relative;
    public readonly bool IsInitialized => Type != SizeType.NotInitialized;

    public static implicit operator NLayoutSize(Dimension length) =>
        new() { Type = SizeType.Absolute, AbsoluteSizeValue = length };

    /// <summary>Sets a fraction for a relative size, or a length in actual pixels for other sizes.</summary>
    public void Set(SizeType newSizeType, float value)
    {
        // Compared before Type is overwritten. Setting an unset size to unset again therefore
        // skips both branches and keeps the stored values.
        var sameType = newSizeType == Type;
        Type = newSizeType;
        if (newSizeType == SizeType.Relative)
            RelativeSizeValue = value;
        else if (!sameType || newSizeType == SizeType.Absolute)
            Dimension.Assign(ref AbsoluteSizeValue, value);
    }

    public void SetAbsolute(float value) => Set(SizeType.Absolute, value);

    public void SetRelative(float value) => Set(SizeType.Relative, value);

    public void SetAbsoluteDimension(Dimension dimension) => (Type, AbsoluteSizeValue) = (SizeType.Absolute, dimension);

    /// <summary>Exchanges this length with the stored one, so that a second call undoes the change.</summary>
    public void Exchange(ref NLayoutSize stored) => (this, stored) = (stored, this);

    /// <summary>
    /// Set does not touch the fraction when the type becomes unset, and Value would still return
    /// it, so both stores are cleared first.
    /// </summary>
    public void SetInactive()
    {
        RelativeSizeValue = 0f;
        Dimension.Assign(ref AbsoluteSizeValue, 0f);
        Set(SizeType.NotInitialized, 0f);
    }

    /// <summary>
    /// With a reference of 200, a relative 0.5 gives 100, an absolute 30 stays 30, and an unset
    /// size gives 0.
    /// </summary>
    public static float CalculateValue(ref NLayoutSize layoutSize, float referentSize) => layoutSize.Type switch
    {
        SizeType.Relative => layoutSize.Value * referentSize,
        SizeType.Absolute => layoutSize.Value,
        _ => 0f,
    };

    public override readonly bool Equals(object? obj) =>
        obj is NLayoutSize other && Type == other.Type && (Type == SizeType.NotInitialized || Value == other.Value);

    /// <summary>
    /// Unset sizes are equal whatever their stores hold, so they must share one hash code.
    /// </summary>
    public override readonly int GetHashCode() => IsInitialized ? Value.GetHashCode() ^ Type.GetHashCode() : 0;

    public override readonly string ToString() => $"{Type} {Value}";

    public static NLayoutSize Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var result) ? result : throw new FormatException($"'{s}' is no layout size");

    /// <summary>Parses "50%", or a length in the format of <see cref="Dimension"/>.</summary>
    public static bool TryParse(string? s, IFormatProvider? provider, out NLayoutSize result)
    {
        result = default;
        var text = s.AsSpan().Trim();
        if (!text.EndsWith("%"))
        {
            result.Type = SizeType.Absolute;
            return Dimension.TryParse(s, provider, out result.AbsoluteSizeValue);
        }

        // For "50%" the sign is cut off, 50 is read and 0.5 is stored. The type is set even if
        // reading fails, so only the return value tells success.
        result.Type = SizeType.Relative;
        var read = ValueText.TryNumber(text[..^1], out var percent);
        result.RelativeSizeValue = percent / 100f;
        return read;
    }
}
