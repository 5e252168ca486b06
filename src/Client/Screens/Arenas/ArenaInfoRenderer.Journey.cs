namespace Gloamcraft.Client;

// Arranges the islands of the arenas on a path. While the player scrolls, the islands move more slowly than the pages and grow
// towards the centre.
public sealed partial class ArenaInfoRenderer
{
    private const float SmallSize = 0.47f, LargestSize = 1.3f, SmallestSign = 0.95f, Spacing = 0.31f, SmallHeight = 0.34f;
    private const float AboveSign = 0.83f, Shore = 0.43f, LightsHeight = 0.62f, Sag = 0.05f;

    private static readonly Color Dusk = Color.Parse("#8070BC");

    [Authored(Required = true)] private NComponent island;
    [Authored(Required = true)] private NComponent halo;

    /// <summary>The lights on the string between this island and the next.</summary>
    [Authored] private List<NComponent> lights = [];

    private float signBottom;
    private float away;

    /// <summary>In the centre, the island fills the space above the cards. Its lower part is behind the sign.</summary>
    private float LargeSize =>
        Scalar.Clamp((signBottom - SignSize * sign.Height) / (island.Height * AboveSign), SmallSize, LargestSize);

    /// <summary>The sign shrinks with the island, but only as long as its text is readable.</summary>
    private float SignSize =>
        Scalar.Clamp(signBottom / (island.Height * AboveSign + sign.Height), SmallestSign, LargestSize);

    /// <summary>
    /// <paramref name="pagesAway"/> is the distance from the centre of the screen in pages. It is 0 for the current page.
    /// </summary>
    public void PlaceIsland(float pagesAway)
    {
        away = pagesAway;
        var content = island.Parent!;
        var near = 1f - Math.Min(1f, MathF.Abs(away));
        var size = Scalar.Lerp(SmallSize, LargeSize, near);
        var x = content.Width * (0.5f + (Spacing - 1f) * away);
        var high = signBottom - SignSize * sign.Height - LargeSize * island.Height * (AboveSign - 0.5f);
        var y = Scalar.Lerp(content.Height * SmallHeight, high, near);
        island.Transform.LocalScale = Vector3.One * size;
        island.MoveTo(x - island.Width * size / 2f, y - island.Height * size / 2f);
        ArenaBadge.Widget!.SetColorAndPreserveAlpha(Color.Lerp(Dusk, Color.White, near));
        halo.Alpha = near;
    }

    /// <summary>Must be called after both islands have been placed. The last island has no lights.</summary>
    public void PlaceLights(ArenaInfoRenderer? next)
    {
        var (from, to) = next == null
            ? default
            : (Edge(Shore), next.Edge(-Shore) + new Vector2(next.island.Parent!.Width, 0f));
        for (var i = 0; i < lights.Count; i++)
        {
            lights[i].Visible = next != null;
            if (next == null)
                continue;
            var along = (i + 0.5f) / lights.Count;
            var place = Vector2.Lerp(from, to, along);
            var size = Scalar.Lerp(island.Transform.LocalScale.x, next.island.Transform.LocalScale.x, along);
            var light = lights[i];
            light.Transform.LocalScale = Vector3.One * size;
            place.y += 4f * along * (1f - along) * Sag * island.Parent!.Height;
            light.MoveTo(place.x - light.Width * size / 2f, place.y - light.Height * size / 2f);
        }
    }

    /// <summary>
    /// The position at which the string of lights is attached, as a share of the island's width from its centre.
    /// </summary>
    private Vector2 Edge(float side)
    {
        var size = island.Transform.LocalScale.x;
        return new Vector2(island.X + island.Width * size * (0.5f + side), island.Y + island.Height * size * LightsHeight);
    }
}
