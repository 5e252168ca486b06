namespace Gloamcraft.Platform;

/// <summary>
/// What effects throw on their surroundings. Light that is added to other light makes one, in the middle of both.
/// </summary>
public struct EffectLight
{
    // Sums over all that shines, each part as heavy as it is strong.
    private Vector3 places, colors;
    private float squares;

    /// <summary>0 where nothing shines; it has no upper end.</summary>
    public float Strength { get; private set; }

    public readonly Vector3 Place => places / Strength;

    public readonly Color Color => new(colors.x / Strength, colors.y / Strength, colors.z / Strength);

    /// <summary>How far it reaches along x to both sides of its place: a burning lane is no single flame.</summary>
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
