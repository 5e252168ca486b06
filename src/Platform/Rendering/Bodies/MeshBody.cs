namespace Gloamcraft.Platform;

/// <summary>
/// A simple body of a mesh file: Box, Ball, Lathe, Tube, Prism or Quad, placed and coloured, that hangs on a bone. It gets darker
/// towards its lower end. The colour "side" is filled in by whoever draws the mesh.
/// </summary>
internal static class MeshBody
{
    private const float Shade = 0.72f;
    private const int DefaultSides = 10;

    /// <summary>Adds the element's body, in the colour that the other names; false for an unknown kind.</summary>
    public static bool Add(MeshBuilder builder, ContentElement element, ContentElement coloured)
    {
        var start = builder.End;
        var size = element.Get("size", Vector3.One);
        var sides = Math.Clamp(element.Get("sides", DefaultSides), 3, 48);
        switch (element.Name)
        {
            case "Box":
                AddBox(builder, element.Get("taper", 1f));
                break;
            case "Ball":
                AddBall(builder, sides);
                break;
            case "Lathe":
                AddLathe(builder, element, sides);
                break;
            case "Tube":
                AddTube(builder, element.Get("top", 1f), sides);
                break;
            case "Prism":
                MeshPrism.Add(builder, element);
                break;
            case "Quad":
                builder.AddQuad(new(-0.5f, -0.5f), new(-0.5f, 0.5f), new(0.5f, 0.5f), new(0.5f, -0.5f));
                // What is drawn from both sides anyway needs no back.
                if (!element.Get("single", false))
                    builder.AddQuad(new(0.5f, -0.5f), new(0.5f, 0.5f), new(-0.5f, 0.5f), new(-0.5f, -0.5f));
                break;
            default:
                return false;
        }

        Paint(builder, coloured, start.Vertex);
        builder.Move(start, Matrix4x4.Placement(
            element.Get("pos", Vector3.Zero), Quaternion.FromAngles(element.Get("rot", Vector3.Zero)), size));
        return true;
    }

    /// <summary>One unit in each direction; the upper face may be smaller.</summary>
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

    private static void AddBall(MeshBuilder builder, int sides)
    {
        var rings = Math.Max(sides / 2, 3);
        Span<Vector2> profile = stackalloc Vector2[rings + 1];
        for (var i = 0; i <= rings; i++)
        {
            var (sin, cos) = MathF.SinCos(i / (float)rings * MathF.PI);
            profile[i] = new Vector2(i == 0 || i == rings ? 0 : sin / 2, -cos / 2);
        }

        builder.AddTurned(profile, sides);
    }

    /// <summary>"profile" holds radius and height of each ring, from bottom to top: "0 0, 0.5 0.1, 0 1".</summary>
    private static void AddLathe(MeshBuilder builder, ContentElement element, int sides)
    {
        if (element["profile"] is not { } text || text.Split(',') is not { Length: > 1 } rings)
        {
            element.Report("A lathe needs a profile of two rings or more.");
            return;
        }

        var profile = new Vector2[rings.Length];
        for (var i = 0; i < rings.Length; i++)
        {
            if (!Vector2.TryParse(rings[i].Trim(), null, out profile[i]))
                element.Report($"'{rings[i].Trim()}' is no ring of a lathe: it needs a radius and a height.");
        }

        builder.AddTurned(profile, sides);
    }

    private static void AddTube(MeshBuilder builder, float top, int sides) =>
        builder.AddTurned([new(0, -0.5f), new(0.5f, -0.5f), new(0.5f, -0.5f), new(0.5f * top, 0.5f), new(0.5f * top, 0.5f), new(0, 0.5f)], sides);

    private static void Paint(MeshBuilder builder, ContentElement element, int first)
    {
        var ofSide = element["color"] == "side";
        var color = ofSide ? Color.White : element.Get("color", Color.White);
        var (low, high) = (float.MaxValue, float.MinValue);
        for (var i = first; i < builder.Positions.Count; i++)
            (low, high) = (MathF.Min(low, builder.Positions[i].y), MathF.Max(high, builder.Positions[i].y));
        for (var i = first; i < builder.Positions.Count; i++)
        {
            var part = high > low ? (builder.Positions[i].y - low) / (high - low) : 1;
            var light = Shade + (1 - Shade) * part;
            builder.Colors.Add(new Color(color.r * light, color.g * light, color.b * light, ofSide ? 0 : 1));
        }
    }
}
