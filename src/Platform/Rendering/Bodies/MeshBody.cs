namespace Gloamcraft.Platform;

/// <summary>
/// Adds a simple body of a mesh file. All bodies have the attributes size, pos and rot. "orbit" rotates the body around the
/// origin after that, for example to place an eye on a head. The colour becomes darker towards the lower end, or changes to
/// "low".
/// <code>
/// Box taper            Quad                  Prism outline    see <see cref="MeshPrism"/>
/// Ball square          0 is a sphere, 1 is almost a box
/// Tube top             Ring thick            a ring around the y axis
/// Lathe profile        the radius and height of each ring, from bottom to top: "0 0, 0.5 0.1, 0 1"
/// Dot                  a flat dome that faces +z, for details on another body
/// Horn path            see <see cref="MeshHorn"/>
/// </code>
/// Round bodies have a number of "sides". For a lathe or dot, "around" is the angle in degrees that it covers. flat="true" gives
/// each face a flat shading.
/// </summary>
internal static class MeshBody
{
    private const int DefaultSides = 10, CloseUpFactor = 3;

    /// <summary>The colour at the lower end, by which the body's colour is multiplied.</summary>
    private static readonly Color Shade = new(0.76f, 0.69f, 0.8f);

    private static readonly Vector2[] Dome = [new(0.5f, 0), new(0.4f, 0.18f), new(0.28f, 0.34f), new(0.14f, 0.46f), new(0, 0.5f)];

    /// <summary>Adds the body of the element. Returns false when its kind is unknown.</summary>
    public static bool Add(MeshBuilder builder, ContentElement element, MeshScope scope)
    {
        var start = builder.End;
        var flat = scope.Naming("flat")?.Get<bool>("flat") ?? false;
        if (!AddSkin(builder, element, fine: scope.IsCloseUp && !flat && scope.Naming("rough") == null))
            return false;
        Paint(builder, scope, start.Vertex, shaded: element.Name != "Dot");
        var place = Matrix4x4.Placement(element.Get("pos", Vector3.Zero), Turn("rot"), element.Get("size", Vector3.One));
        builder.Move(start, Matrix4x4.Placement(Vector3.Zero, Turn("orbit"), Vector3.One) * place);
        if (flat)
            MeshFinish.Facet(builder, start);
        return true;

        Quaternion Turn(string attribute) => Quaternion.FromAngles(element.Get(attribute, Vector3.Zero));
    }

    private static bool AddSkin(MeshBuilder builder, ContentElement element, bool fine)
    {
        var sides = Math.Clamp(element.Get("sides", element.Name == "Dot" ? 8 : DefaultSides), 3, 48)
            * (fine ? CloseUpFactor : 1);
        switch (element.Name)
        {
            case "Box":
                AddBox(builder, element.Get("taper", 1f));
                break;
            case "Ball":
                AddBall(builder, sides, element.Get("square", 0f));
                break;
            case "Lathe":
                AddLathe(builder, element, sides, fine);
                break;
            case "Tube":
                AddTube(builder, element.Get("top", 1f), sides);
                break;
            case "Ring":
                AddRing(builder, element.Get("thick", 0.2f) / 2, sides, fine ? 10 : 3);
                break;
            case "Dot":
                AddDot(builder, sides, element.Get("around", 360f), fine);
                break;
            case "Horn":
                MeshHorn.Add(builder, element, sides, fine);
                break;
            case "Prism":
                MeshPrism.Add(builder, element);
                break;
            case "Quad":
                builder.AddQuad(new(-0.5f, -0.5f), new(-0.5f, 0.5f), new(0.5f, 0.5f), new(0.5f, -0.5f));
                // Materials that are drawn from both sides need no second quad.
                if (!element.Get("single", false))
                    builder.AddQuad(new(0.5f, -0.5f), new(0.5f, 0.5f), new(-0.5f, 0.5f), new(-0.5f, -0.5f));
                break;
            default:
                return false;
        }

        return true;
    }

    /// <summary>Adds a box with an edge length of 1. The upper face can be smaller.</summary>
    private static void AddBox(MeshBuilder builder, float taper)
    {
        const float H = 0.5f;
        var t = H * taper;
        Vector3 a = new(-H, -H, -H), b = new(H, -H, -H), c = new(H, -H, H), d = new(-H, -H, H);
        Vector3 e = new(-t, H, -t), f = new(t, H, -t), g = new(t, H, t), h = new(-t, H, t);
        builder.AddQuad(a, e, f, b);
        builder.AddQuad(b, f, g, c);
        builder.AddQuad(c, g, h, d);
        builder.AddQuad(d, h, e, a);
        builder.AddQuad(e, h, g, f);
        builder.AddQuad(d, a, b, c);
    }

    private static void AddBall(MeshBuilder builder, int sides, float square)
    {
        var rings = Math.Max(sides / 2, 3);
        Span<Vector2> profile = stackalloc Vector2[rings + 1];
        for (var i = 0; i <= rings; i++)
        {
            var (sin, cos) = MathF.SinCos(i / (float)rings * MathF.PI);
            profile[i] = new Vector2(i == 0 || i == rings ? 0 : sin / 2, -cos / 2);
        }

        var first = builder.Positions.Count;
        builder.AddTurned(profile, sides);
        var power = 2 + 4 * square;
        for (var i = first; square > 0 && i < builder.Positions.Count; i++)
        {
            // Moves each vertex to the surface on which the sum of the coordinates' powers is one.
            var p = builder.Positions[i] * 2;
            var slope = new Vector3(Raised(p.x), Raised(p.y), Raised(p.z));
            builder.Positions[i] /= MathF.Pow(Vector3.Dot(slope, p), 1 / power);
            builder.Normals[i] = slope.Normalized;
        }

        float Raised(float value) => MathF.CopySign(MathF.Pow(MathF.Abs(value), power - 1), value);
    }

    private static void AddLathe(MeshBuilder builder, ContentElement element, int sides, bool fine)
    {
        List<Vector4> rings = [.. element.GetList<Vector2>("profile", ',')];
        if (rings.Count < 2)
        {
            element.Report("A lathe needs a profile of two rings or more.");
            return;
        }

        Vector2[] profile = [.. fine ? MeshHorn.Rounded(rings) : rings];
        var around = element.Get("around", 360f);
        builder.AddTurned(profile, sides, around);
        if (around >= 360)
            return;
        // The body is open, so its inside is visible too.
        Array.Reverse(profile);
        builder.AddTurned(profile, sides, around);
    }

    private static void AddRing(MeshBuilder builder, float radius, int sides, int corners)
    {
        Span<Vector2> profile = stackalloc Vector2[corners + 1];
        for (var i = 0; i <= corners; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / corners);
            profile[i] = new Vector2(0.5f - radius - cos * radius, -sin * radius);
        }

        builder.AddTurned(profile, sides);
    }

    /// <summary>Adds a dome. Its normals are those of a flat surface, so that it is lit like the body below it.</summary>
    private static void AddDot(MeshBuilder builder, int sides, float around, bool fine)
    {
        var start = builder.End;
        builder.AddTurned(fine ? Dome : [Dome[0], Dome[^1]], sides, around);
        for (var i = start.Vertex; i < builder.Normals.Count; i++)
            builder.Normals[i] = Vector3.Up;
        builder.Move(start, Matrix4x4.Placement(Vector3.Zero, Quaternion.FromAngles(90, 0, 0), Vector3.One));
    }

    private static void AddTube(MeshBuilder builder, float top, int sides) =>
        builder.AddTurned([new(0, -0.5f), new(0.5f, -0.5f), new(0.5f, -0.5f),
            new(0.5f * top, 0.5f), new(0.5f * top, 0.5f), new(0, 0.5f)], sides);

    private static void Paint(MeshBuilder builder, MeshScope scope, int first, bool shaded)
    {
        var upper = scope.ColorOf("color") ?? Color.White;
        var lower = scope.ColorOf("low") ?? (shaded ? upper * Shade : upper);
        var low = float.MaxValue;
        var high = float.MinValue;
        for (var i = first; i < builder.Positions.Count; i++)
        {
            low = MathF.Min(low, builder.Positions[i].y);
            high = MathF.Max(high, builder.Positions[i].y);
        }
        for (var i = first; i < builder.Positions.Count; i++)
            builder.Colors.Add(Color.Lerp(lower, upper, high > low ? (builder.Positions[i].y - low) / (high - low) : 1));
    }
}
