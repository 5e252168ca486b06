namespace Gloamcraft.Platform;

/// <summary>
/// The light that effects cast on their surroundings. Several lights are combined into one at their weighted centre.
/// </summary>
public struct EffectLight
{
    // Sums over all light sources, weighted by their strength.
    private Vector3 places, colors;
    private float squares;

    /// <summary>The strength of the light. It is 0 when there is no light, and has no upper limit.</summary>
    public float Strength { get; private set; }

    public readonly Vector3 Place => places / Strength;

    public readonly Color Color => new(colors.x / Strength, colors.y / Strength, colors.z / Strength);

    /// <summary>
    /// Half the length of the light along the x axis, which is needed for elongated effects such as a burning lane.
    /// </summary>
    public readonly float HalfLength => MathF.Sqrt(3 * MathF.Max(squares / Strength - Place.x * Place.x, 0));

    public void Add(Vector3 place, float halfLength, Color color, float strength)
    {
        places += place * strength;
        colors += new Vector3(color.r, color.g, color.b) * strength;
        squares += (place.x * place.x + halfLength * halfLength / 3) * strength;
        Strength += strength;
    }

    public void Add(in EffectLight other)
    {
        places += other.places;
        colors += other.colors;
        squares += other.squares;
        Strength += other.Strength;
    }
}
