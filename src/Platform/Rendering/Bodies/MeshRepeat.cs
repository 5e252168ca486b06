using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// Creates copies of the content of a Repeat element, such as a row, a ring or a forest. The random values are the same at each
/// start.
/// <code>
/// count="9" step="1 0 0" turn="0 40 0"    moves and rotates each copy relative to the previous one
/// at="-4 0 3, 4 0 3"                      repeats all copies at each of these positions
/// seed="7"                                changes the random values of the following attributes:
/// spread="2 0 1" spin="0 180 0"           moves and rotates each copy by up to this value in both directions
/// grow="0.8 1.3" tints="#fff|#8af"        scales and colours each copy between these two values
/// pick="true"                             uses one of the inner elements for each copy instead of all
/// </code>
/// </summary>
internal sealed class MeshRepeat(ContentElement element)
{
    private readonly Random random = new(element.Get("seed", 1));
    private readonly List<Vector3> places = element.GetList<Vector3>("at", ',') is { Count: > 0 } given ? given : [default];
    private readonly List<Color> tints = element.GetList<Color>("tints", '|');
    private readonly int count = element.Get("count", 1);
    private readonly bool picks = element.Get("pick", false);
    private readonly Vector3 step = element.Get("step", Vector3.Zero);
    private readonly Vector3 turn = element.Get("turn", Vector3.Zero);
    private readonly Vector3 spread = element.Get("spread", Vector3.Zero);
    private readonly Vector3 spin = element.Get("spin", Vector3.Zero);
    private readonly Vector2 grow = element.Get("grow", Vector2.One);

    public void Add(MeshBuilder builder, Action<ContentElement> read)
    {
        foreach (var place in places)
        {
            for (var copy = 0; copy < count; copy++)
            {
                var start = builder.End;
                var children = picks
                    ? element.Children.Skip(random.Next(element.Children.Count)).Take(1)
                    : element.Children;
                foreach (var child in children)
                    read(child);
                builder.Move(start, Matrix4x4.Placement(place + step * copy + Within(spread),
                    Quaternion.FromAngles(turn * copy + Within(spin)),
                    Vector3.One * Scalar.Lerp(grow.x, grow.y, random.NextSingle())));
                if (tints.Count > 0)
                    MeshFinish.Tint(builder, start, Color.Lerp(tints[0], tints[^1], random.NextSingle()));
            }
        }
    }

    private Vector3 Within(Vector3 most) => new(most.x * EitherWay(), most.y * EitherWay(), most.z * EitherWay());

    private float EitherWay() => random.NextSingle() * 2 - 1;
}
