/*
 * Keeps two Dimension values and does its conversions, comparison and hashing through Vector2, so
 * results depend on the current screen scale and on physical minimums.
 */
namespace Gloamcraft.Framework;

/// <summary>Two lengths. Components of a plain vector are interpreted as scaled pixels.</summary>
public sealed class DimensionVector2 : ICloneable
{
    public Dimension x;
    public Dimension y;

    public DimensionVector2()
    {
    }

    public DimensionVector2(Dimension x, Dimension y)
    {
        this.x = x;
        this.y = y;
    }

    public DimensionVector2(Vector2 v)
    {
        x = new Dimension(v.x);
        y = new Dimension(v.y);
    }

    public Dimension X => x;
    public Dimension Y => y;

    /// <summary>In actual pixels.</summary>
    public Vector2 Vector2
    {
        get => new(x.ActualValue, y.ActualValue);
        set
        {
            // Each axis is assigned separately. At 1.5 actual pixels per scaled pixel, 10 sp
            // without an effective minimum is 15 px: assigning 15 changes nothing, while 30 stores
            // 20 sp and drops the minimum.
            Dimension.Assign(ref x, value.x);
            Dimension.Assign(ref y, value.y);
        }
    }

    public static implicit operator Vector2(DimensionVector2? pair) => pair?.Vector2 ?? default;

    public static implicit operator DimensionVector2(Vector2 v) => new(v);

    public void SetValue(Vector2 newValue) => Vector2 = newValue;

    public bool Approximately(Vector2 otherVector) => Vector2.Approximately(otherVector);

    public object Clone() => new DimensionVector2(Vector2);

    public override bool Equals(object? obj) => obj is DimensionVector2 other && Vector2 == other.Vector2;

    /// <summary>
    /// Changes with the lengths and the screen scale, so a pair used as a dictionary key can become
    /// unfindable.
    /// </summary>
    public override int GetHashCode() => Vector2.GetHashCode();

    public override string ToString() => $"{x} {y}";
}
