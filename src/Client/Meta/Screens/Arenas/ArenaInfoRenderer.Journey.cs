namespace Gloamcraft.Client;

// The islands lie on one way through the night. While a page is turned, they drift slower than it, and grow towards the middle.
public sealed partial class ArenaInfoRenderer
{
    private const float SmallSize = 0.47f, LargestSize = 1.3f, SmallestSign = 0.95f, Spacing = 0.31f, SmallHeight = 0.34f;
    private const float AboveSign = 0.83f, Shore = 0.43f, Moorage = 0.62f, Sag = 0.05f;

    private static readonly Color Dusk = Color.Parse("#8070BC");

    [Authored(Required = true)] private NComponent island;
    [Authored(Required = true)] private NComponent halo;

    /// <summary>They hang from this island to the next.</summary>
    [Authored] private List<NComponent> lights = [];

    private float signBottom;
    private float away;

    /// <summary>In the middle the island has all that is above the cards, and its foot is behind the sign.</summary>
    private float LargeSize =>
        Scalar.Clamp((signBottom - SignSize * sign.Height) / (island.Height * AboveSign), SmallSize, LargestSize);

    /// <summary>It shrinks with the island as long as it can be read.</summary>
    private float SignSize =>
        Scalar.Clamp(signBottom / (island.Height * AboveSign + sign.Height), SmallestSign, LargestSize);

    /// <summary>Pages from the middle of the screen, where 0 is the page that one looks at.</summary>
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

    /// <summary>After both islands have been placed. The last one leads nowhere.</summary>
    public void HangLights(ArenaInfoRenderer? next)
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

    /// <summary>Where the string is tied up, at a share of the island's width from its middle.</summary>
    private Vector2 Edge(float side)
    {
        var size = island.Transform.LocalScale.x;
        return new Vector2(island.X + island.Width * size * (0.5f + side), island.Y + island.Height * size * Moorage);
    }
}
