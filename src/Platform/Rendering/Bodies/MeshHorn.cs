namespace Gloamcraft.Platform;

/// <summary>
/// Adds a body that bends and tapers, such as a limb, horn, strand of hair or tail. path="0 0 0 0.1, 0 1 0.2 0" contains
/// positions, each followed by the radius. The ends are closed.
/// </summary>
internal static class MeshHorn
{
    private const float EndBulge = 0.5f;

    /// <summary>The cosine of the sharpest bend that is rounded. Sharper bends stay corners.</summary>
    private const float SharpestBend = -0.05f;

    public static void Add(MeshBuilder builder, ContentElement element, int sides, bool fine)
    {
        var path = element.GetList<Vector4>("path", ',');
        if (path.Count < 2)
        {
            element.Report("A horn needs a path of two places or more.");
            return;
        }

        Close(path);
        path.Reverse();
        Close(path);
        path.Reverse();
        if (fine)
            path = Rounded(path);

        // Creates a straight lathe with the same rings, and then bends it along the path.
        var profile = new Vector2[path.Count];
        for (var i = 0; i < profile.Length; i++)
        {
            profile[i] = new Vector2(MathF.Max(path[i].w, 0),
                i == 0 ? 0 : profile[i - 1].y + ((Vector3)(path[i] - path[i - 1])).Length);
        }
        var first = builder.Positions.Count;
        builder.AddTurned(profile, sides);
        Bend(builder, first, path, sides + 1);
    }

    /// <summary>Inserts two points between each pair, on a smooth curve through all points.</summary>
    public static List<Vector4> Rounded(List<Vector4> points)
    {
        List<Vector4> rounded = [points[0]];
        for (var i = 1; i < points.Count; i++)
        {
            var from = points[i - 1];
            var to = points[i];
            var step = to - from;
            var leaving = Slope(step, i > 1 ? from - points[i - 2] : step);
            var arriving = Slope(step, i + 1 < points.Count ? points[i + 1] - to : step);
            if (step != default)
            {
                rounded.Add(from + (step * 7 + leaving * 4 - arriving * 2) / 27);
                rounded.Add(from + (step * 20 + leaving * 2 - arriving * 4) / 27);
            }

            rounded.Add(to);
        }

        return rounded;
    }

    /// <summary>
    /// Limits the effect of a short neighbour on a long segment, so that a staff, for example, stays straight up to its tip.
    /// </summary>
    private static Vector4 Slope(Vector4 step, Vector4 neighbour) =>
        Vector4.Dot(step, neighbour) > SharpestBend * step.Length * neighbour.Length
            ? step + (neighbour / neighbour.Length - step / step.Length) * (MathF.Min(step.Length, neighbour.Length) * 0.6f)
            : step;

    private static void Close(List<Vector4> path)
    {
        if (path[^1].w > 0)
            path.Add((Vector3)path[^1] + ((Vector3)(path[^1] - path[^2])).Normalized * (path[^1].w * EndBulge));
    }

    private static void Bend(MeshBuilder builder, int first, List<Vector4> path, int ringSize)
    {
        var across = Vector3.Zero;
        for (var ring = 0; ring < path.Count; ring++)
        {
            var along = ((Vector3)(path[Math.Min(ring + 1, path.Count - 1)] - path[Math.Max(ring - 1, 0)])).Normalized;
            if (ring == 0)
                across = MathF.Abs(along.x) < 0.8f ? Vector3.Right : Vector3.Forward;
            // The direction is taken from the previous ring, so that the surface isn't twisted.
            across = (across - along * Vector3.Dot(across, along)).Normalized;
            var third = Vector3.Cross(across, along);
            for (var i = first + ring * ringSize; i < first + (ring + 1) * ringSize; i++)
            {
                var place = builder.Positions[i];
                var normal = builder.Normals[i];
                builder.Positions[i] = (Vector3)path[ring] + across * place.x + third * place.z;
                builder.Normals[i] = across * normal.x + along * normal.y + third * normal.z;
            }
        }
    }
}
