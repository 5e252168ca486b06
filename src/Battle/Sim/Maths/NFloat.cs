using System.Globalization;
using System.Runtime.CompilerServices;

namespace Gloamcraft.Battle;

/// <summary>
/// The fixed-point number of the simulation, with 48 integer bits and 16 fraction bits. Every peer must compute the same raw
/// values: products and sums wrap on overflow, ints are converted through <c>float</c>, and only subtraction throws on
/// overflow.
/// </summary>
[ShouldBeSerialized]
public partial struct NFloat : IEquatable<NFloat>, IComparable<NFloat>, IFormattable
{
    public const int NumberOfBitsForDecimalPlaces = 16;
    public const int NumberOfBitsForWholePart = 48;
    public const int DecimalMultiplier = 65536;
    public const int RawOne = 65536;
    public const int RawZeroPointFive = 32768;
    public const int DecimalPartMask = 0xFFFF;
    public const int WholePartMask = unchecked((int)0xFFFF0000);

    public static readonly NFloat Zero = new(0L);
    public static readonly NFloat One = new(65536L);
    public static readonly NFloat Half = new(32768L);
    public static readonly NFloat Epsilon = new(1L);
    public static readonly NFloat MaxValue = new(long.MaxValue);
    public static readonly NFloat PositiveInfinity = new(long.MaxValue);

    [Streamed] internal long value;

    /// <summary>Creates a number from its raw value. 1 gives <see cref="Epsilon"/>.</summary>
    public NFloat(long raw) => value = raw;

    public NFloat(NFloat other) => value = other.value;

    /// <summary>Rounds to the nearest raw value, ties to even.</summary>
    public NFloat(float number) => value = (long)Math.Round(number * 65536.0, MidpointRounding.ToEven);

    public readonly long RawIntRepresentation => value;

    public static NFloat CreateFromRawValue(long raw) => new(raw);

    public static bool IsNaN(NFloat _) => false;

    public static bool IsInfinity(NFloat _) => false;

    public static implicit operator NFloat(float number) => new(number);

    // The int is converted through float, so values above 2^24 lose their lowest bits. Every peer depends on this.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static implicit operator NFloat(int number) =>
        (uint)(number + (1 << 24)) <= 1u << 25 ? new NFloat((long)number << 16) : new NFloat((float)number);

    public static explicit operator float(NFloat a) => a.value * 1.52587890625e-05f;

    public static explicit operator long(NFloat a) => a.value >= 0 ? a.value >> 16 : -(-a.value >> 16);

    public static NFloat operator +(NFloat a, NFloat b) => new(unchecked(a.value + b.value));

    public static NFloat operator -(NFloat a, NFloat b) => new(checked(a.value - b.value));

    public static NFloat operator *(NFloat a, NFloat b) => new(unchecked(a.value * b.value) >> 16);

    public static NFloat operator /(NFloat a, NFloat b)
    {
        var dividend = a.value << 16;
        // The processor throws on overflow for long.MinValue / -1, so this case returns the wrapped result directly.
        return new(b.value == -1 ? unchecked(-dividend) : dividend / b.value);
    }

    public static NFloat operator %(NFloat a, NFloat b) => new(b.value == -1 ? 0 : a.value % b.value);

    public static NFloat operator -(NFloat a) => new(unchecked(-a.value));

    public static NFloat operator +(NFloat a) => a;

    public static bool operator ==(NFloat a, NFloat b) => a.value == b.value;

    public static bool operator !=(NFloat a, NFloat b) => a.value != b.value;

    public static bool operator <(NFloat a, NFloat b) => a.value < b.value;

    public static bool operator <=(NFloat a, NFloat b) => a.value <= b.value;

    public static bool operator >(NFloat a, NFloat b) => a.value > b.value;

    public static bool operator >=(NFloat a, NFloat b) => a.value >= b.value;

    /// <summary>The square, or <see cref="MaxValue"/> if the product overflows into the sign bit.</summary>
    public readonly NFloat Squared
    {
        get
        {
            var product = unchecked(value * value);
            return product < 0 ? MaxValue : new NFloat(product >> 16);
        }
    }

    public readonly NFloat Floor() => new(value & ~0xFFFFL);

    public readonly NFloat Ceiling()
    {
        var magnitude = Magnitude;
        var whole = magnitude & ~0xFFFFUL;
        if (value > 0 && (magnitude & 0xFFFF) != 0)
            whole += RawOne;
        return WithSign(whole);
    }

    /// <summary>Rounds to the nearest integer, ties to even.</summary>
    public readonly NFloat Round()
    {
        var magnitude = Magnitude;
        var whole = magnitude & ~0xFFFFUL;
        if ((magnitude & 0xFFFF) > 0x8000 || (magnitude & 0x1FFFF) == 0x18000)
            whole += RawOne;
        return WithSign(whole);
    }

    private readonly ulong Magnitude => value < 0 ? unchecked((ulong)-value) : (ulong)value;

    private readonly NFloat WithSign(ulong magnitude) => new(value < 0 ? unchecked(-(long)magnitude) : (long)magnitude);

    public readonly bool Equals(NFloat other) => value == other.value;

    public override readonly bool Equals(object? other) => other is NFloat number && number.value == value;

    public override readonly int GetHashCode() => unchecked((int)value ^ (int)(value >> 32));

    public readonly int CompareTo(NFloat other) => value.CompareTo(other.value);

    public override readonly string ToString() => ((float)this).ToString(CultureInfo.CurrentCulture);

    public readonly string ToString(string format) => ((float)this).ToString(format, CultureInfo.CurrentCulture);

    readonly string IFormattable.ToString(string? format, IFormatProvider? provider) => ((float)this).ToString(format, provider);
}

public static class NFloatExtensions
{
    public static NFloat ToNFloat(this float number) => new(number);

    /// <summary>Exact for every int, unlike the implicit conversion.</summary>
    public static NFloat ToNFloat(this int number) => new((long)number << 16);
}
