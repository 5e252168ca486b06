using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// Calculates the colours of a portrait's figures. There is a warm lamp with soft shadows, violet shade in creases, light from
/// the backdrop on the edges, and a dark outline around objects in front of others.
/// </summary>
internal sealed class PortraitLight
{
    private const int ShadowSize = 768;
    private const float InkWidth = 0.009f, InkStep = 0.07f, CreaseReach = 0.07f, ShadowBlur = 0.025f;

    private static readonly Vector3 Look = new Vector3(0, -0.14f, 1).Normalized;
    private static readonly Vector3 ToLamp = new Vector3(-0.45f, 0.45f, -0.8f).Normalized;
    private static readonly Vector3 ToRim = new Vector3(0.8f, 0.4f, 0.45f).Normalized;
    private static readonly Vector3 Halfway = (ToLamp - Look).Normalized;
    private static readonly Color Lamp = new(1.16f, 1.12f, 1.04f), Dusk = new(0.68f, 0.58f, 0.78f), Ink = new(0.12f, 0.06f, 0.2f);

    /// <summary>Points that are distributed evenly over a disc. The next field contains points on its edge.</summary>
    private static readonly Vector2[] Disc = Around(20, 2.39996f, i => MathF.Sqrt((i + 0.5f) / 20));
    private static readonly Vector2[] Edge = Around(12, MathF.Tau / 12, _ => 1);

    private readonly MeshBuilder mesh;
    private readonly DepthImage seen, shadows;
    private readonly Color side, rim, wash;

    public PortraitLight(Portrait portrait, int width, int height)
    {
        mesh = PortraitFigure.Gather(portrait.Figures, closeUp: true);
        seen = new DepthImage(mesh, Look, width, height, PortraitFigure.Span);
        shadows = new DepthImage(mesh, -ToLamp, ShadowSize, ShadowSize, PortraitFigure.Span * 1.8f);
        side = portrait.Side;
        rim = Color.Lerp(portrait.Tone, Color.White, 0.55f);
        wash = portrait.Wash;
    }

    /// <param name="shine">The light that this pixel casts on others around it.</param>
    public Color At(int x, int y, out Color shine)
    {
        shine = Color.Clear;
        var depth = seen.Depth(x, y);
        if (float.IsInfinity(depth))
            return IsInked(x, y, float.MaxValue, InkWidth * 1.5f) ? Ink : Color.Clear;
        var (place, normal, color, glow) = Surface(x, y);
        var facing = Scalar.Clamp01(-Vector3.Dot(normal, Look));
        if (IsInked(x, y, depth - InkStep - InkWidth * 2 / MathF.Max(facing, 0.05f), InkWidth))
            return Color.Lerp(color * Dusk * 0.5f, Ink, 0.6f).WithAlpha(1);

        var lit = Smooth(-0.1f, 0.75f, Vector3.Dot(normal, ToLamp)) * LampReaches(place + normal * 0.02f);
        var shaded = color * Color.Lerp(Dusk, Lamp, lit) * Color.Lerp(Color.White, Dusk, Crease(x, y, depth) * (1 - lit * 0.5f));
        shaded += Lamp * (Smooth(0.94f, 1, Vector3.Dot(normal, Halfway)) * lit * 0.1f);
        // The brightness is kept, so that the shape of the figure stays visible.
        var bright = shaded.r * 0.3f + shaded.g * 0.59f + shaded.b * 0.11f;
        shaded = Color.Lerp(shaded, wash * (0.25f + bright * 1.1f), wash.a);
        shaded = Color.Lerp(shaded, rim, Smooth(0.3f, 0.75f, Vector3.Dot(normal, ToRim)) * Smooth(0.75f, 0.3f, facing) * 0.6f);
        if (glow > 0.55f)
            shine = color.WithAlpha(1) * (glow * 0.7f);
        return Color.Lerp(shaded, color * 1.05f, glow).WithAlpha(1);
    }

    private static Vector2[] Around(int count, float turn, Func<int, float> radius) =>
        [.. Enumerable.Range(0, count).Select(i => new Vector2(MathF.Cos(i * turn), MathF.Sin(i * turn)) * radius(i))];

    private static float Smooth(float from, float to, float value)
    {
        var t = Scalar.Clamp01((value - from) / (to - from));
        return t * t * (3 - 2 * t);
    }

    private static float DepthNear(DepthImage image, float x, float y, Vector2 offset, float reach) => image.Depth(
        (int)MathF.Round(x + offset.x * reach * image.PixelsPerUnit),
            (int)MathF.Round(y + offset.y * reach * image.PixelsPerUnit));

    private (Vector3 Place, Vector3 Normal, Color Color, float Glow) Surface(int x, int y)
    {
        var (corner, toB, toC) = seen.Hit(x, y);
        var a = mesh.Triangles[corner];
        var b = mesh.Triangles[corner + 1];
        var c = mesh.Triangles[corner + 2];
        var toA = 1 - toB - toC;
        var color = (Color)mesh.Colors[a] * toA + (Color)mesh.Colors[b] * toB + (Color)mesh.Colors[c] * toC;
        return (mesh.Positions[a] * toA + mesh.Positions[b] * toB + mesh.Positions[c] * toC,
            (mesh.Normals[a] * toA + mesh.Normals[b] * toB + mesh.Normals[c] * toC).Normalized,
            color * Color.Lerp(side, Color.White, color.a), MathF.Min(mesh.Traits[a].x, 1));
    }

    private bool IsInked(int x, int y, float nearerThan, float width)
    {
        foreach (var offset in Edge)
        {
            if (DepthNear(seen, x, y, offset, width) < nearerThan)
                return true;
        }

        return false;
    }

    private float LampReaches(Vector3 place)
    {
        var point = shadows.Project(place);
        var free = 0f;
        foreach (var offset in Disc)
            free += DepthNear(shadows, point.x, point.y, offset, ShadowBlur) > point.z - ShadowBlur ? 1 : 0;
        return free / Disc.Length;
    }

    /// <summary>
    /// Returns how concave the surface is at this pixel. Opposite neighbours are added up, so that a slope has no effect.
    /// </summary>
    private float Crease(int x, int y, float depth)
    {
        var sum = 0f;
        foreach (var offset in Disc)
            sum += Scalar.Clamp01(Rise(offset) + Rise(-offset));
        return MathF.Min(sum / Disc.Length * 1.6f, 1);

        float Rise(Vector2 offset) => Math.Clamp((depth - DepthNear(seen, x, y, offset, CreaseReach)) / CreaseReach, -0.6f, 0.8f);
    }
}
