namespace Gloamcraft.Battle;

/// <summary>
/// A position or an offset on the field. x runs along the lanes, y is the position of the lane. A computed y snaps to the
/// nearest lane of the current battle. The operators treat y differently from each other, and their callers depend on it.
/// </summary>
public partial struct NVector2
{
    public static readonly NFloat epsilon = new(2L);

    /// <summary>
    /// Mirrors the display, so that the local player always sees their own wizard on the same side of the screen.
    /// </summary>
    public static bool FlipWorldPosition;

    public NFloat x;
    public Lane? Lane;

    public NVector2(NFloat x, NFloat y)
    {
        this.x = x;
        Lane = CurrentBattle.LaneAt(y);
    }

    public NVector2(NFloat x, Lane? lane)
    {
        this.x = x;
        Lane = lane;
    }

    public NFloat y
    {
        readonly get => Lane == null ? NFloat.Zero : Lane.Position;
        set => Lane = CurrentBattle.LaneAt(value);
    }

    public static NVector2 zero => new(NFloat.Zero, CurrentBattle.MiddleLane);

    /// <summary>Used as the position of a wizard when a battle has no wizard on that side.</summary>
    public static NVector2 DummyWizardPosition => new(-4, NFloat.Zero);

    /// <summary>The length along x. The lane is ignored.</summary>
    public readonly NFloat magnitude => MathNFloat.Abs(x);

    public readonly NVector2 normalized
    {
        get
        {
            var length = magnitude;
            return length > epsilon ? new NVector2(x / length, y / length) : zero;
        }
    }

    public static NVector2 operator +(NVector2 a, NVector2 b) => new(a.x + b.x, a.y + b.y);

    public static NVector2 operator -(NVector2 a, NVector2 b) => new(a.x - b.x, a.Lane);

    public static NVector2 operator *(NVector2 a, NFloat f) => new(a.x * f, a.Lane);

    public static NVector2 operator *(NFloat f, NVector2 a) => new(a.x * f, a.y * f);

    public static NVector2 operator /(NVector2 a, NFloat f) => new(a.x / f, a.y / f);

    public static NVector2 operator -(NVector2 a) => new(-a.x, -a.y);

    public static NVector2 Lerp(NVector2 from, NVector2 to, NFloat t) =>
        new(from.x + (to.x - from.x) * MathNFloat.Clamp01(t), from.Lane);

    public static NVector2 MoveTowards(NVector2 current, NVector2 target, NFloat maxDistanceDelta)
    {
        var way = target - current;
        var length = way.magnitude;
        return length <= maxDistanceDelta || length == NFloat.Zero ? target : current + way / length * maxDistanceDelta;
    }

    public readonly NVector2 Rotate(NFloat degrees) => RotateInRadian(degrees * MathNFloat.Deg2Rad);

    public readonly NVector2 RotateInRadian(NFloat radian)
    {
        NFloat s = MathNFloat.Sin(radian), c = MathNFloat.Cos(radian);
        return new(c * x - s * y, s * x + c * y);
    }

    /// <summary><see cref="NFloat.MaxValue"/> if the positions are in different lanes.</summary>
    public static NFloat Distance(NVector2 a, NVector2 b) =>
        a.Lane == b.Lane ? MathNFloat.Abs(a.x - b.x) : NFloat.MaxValue;

    /// <summary><see cref="NFloat.MaxValue"/> if the positions are in different lanes.</summary>
    public static NFloat SqrDistance(NVector2 a, NVector2 b) => a.Lane == b.Lane ? (a.x - b.x).Squared : NFloat.MaxValue;

    /// <summary>Ignores lanes, and overflows for distances above about 181.</summary>
    public static NFloat SqrDistanceUnsafe(NVector2 a, NVector2 b)
    {
        var d = unchecked(a.x.value - b.x.value);
        return new NFloat((long)unchecked((int)(d * d >> 16)));
    }

    public static NFloat Dot(NVector2 a, NVector2 b) => a.x * b.x + a.y * b.y;

    public readonly NFloat DistanceToLine(NVector2 origin, NVector2 direction)
    {
        var n = direction.normalized;
        return MathNFloat.Abs(n.x * (y - origin.y) - n.y * (x - origin.x));
    }

    public static bool operator ==(NVector2 a, NVector2 b) =>
        MathNFloat.Abs(a.x - b.x) <= epsilon && MathNFloat.Abs(a.y - b.y) <= epsilon;

    public static bool operator !=(NVector2 a, NVector2 b) => !(a == b);

    public readonly bool Approximately(NVector2 other) => MathNFloat.Abs(x - other.x) <= epsilon && y == other.y;

    public override readonly bool Equals(object? other) => other is NVector2 v && v.x == x && v.Lane == Lane;

    public override readonly int GetHashCode() => x.GetHashCode() ^ (y.GetHashCode() << 2);

    public override readonly string ToString() => "(" + x + ", " + y + ")";
}

public static class NVector2Util
{
    /// <summary>True if the point lies between the others (inclusive), whichever of them is on the left.</summary>
    public static bool IsBetweenOnXAxis(NVector2 point, NVector2 p1, NVector2 p2) =>
        point.x <= p1.x && point.x >= p2.x || point.x >= p1.x && point.x <= p2.x;
}
