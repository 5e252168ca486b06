namespace Gloamcraft.Client;

/// <summary>The sizes and positions of the cards in a reveal, in pixels from the top left of the screen.</summary>
/// <param name="Top">The height of the header.</param>
/// <param name="Bottom">The height of the prompt to continue.</param>
/// <param name="Gaps">The space between the cards of the grid, in card sizes.</param>
public readonly record struct RevealLayout(Vector2 Screen, float Top, float Bottom, Vector2 Gaps)
{
    /// <summary>The first value includes the space for the name above the card and the count below it.</summary>
    private const float CardAspectRatio = 0.6f, CardAspectRatioNoInfo = 0.8f;
    private const int CardsInRow = 5;

    /// <summary>The distance that a card moves when it is turned over on a narrow and on a wide screen, in card widths.</summary>
    private const float Flight = 1.49f, WideFlight = 1.87f;

    public Vector2 PileSize
    {
        get
        {
            var byWidth = new Vector2(Screen.x / 3, Screen.x / 3 / CardAspectRatio);
            var byHeight = new Vector2(CardAspectRatio, 1) * (Screen.y - 2 * Top);
            return byWidth.y >= byHeight.y || (2.75f * byHeight.x <= Screen.x && byWidth.x <= byHeight.x) ? byHeight : byWidth;
        }
    }

    /// <summary>The top left corner of the pile. The turned cards have the same distance to the opposite edge.</summary>
    public Vector2 PilePosition
    {
        get
        {
            var flight = PileSize.x * Scalar.Lerp(Flight, WideFlight, WideScreenShare(Screen.x / Screen.y));
            return (Screen - PileSize - new Vector2(flight, 0)) / 2;
        }
    }

    /// <summary>0 for an aspect ratio of 4:3 or narrower, and 1 for 16:9 or wider.</summary>
    public static float WideScreenShare(float aspectRatio) => Scalar.InverseLerp(4 / 3f, 16 / 9f, aspectRatio);

    public Vector2 GridSize(int cards)
    {
        int rows = RowsFor(cards), columns = Math.Min(CardsInRow, cards);
        float room = Screen.y - Top - Bottom, tallest = 0.6f * Screen.y;
        float widths = columns + (columns + 1) * Gaps.x, heights = rows + (rows - 1) * Gaps.y;
        var shape = new Vector2(CardAspectRatioNoInfo, 1);
        var byWidth = shape * MathF.Min(Screen.x / widths / CardAspectRatioNoInfo, tallest);
        var byHeight = shape * MathF.Min(room / heights, tallest);
        if (heights * byWidth.y >= room)
            return byHeight;
        return widths * byHeight.x > Screen.x || byWidth.x > byHeight.x ? byWidth : byHeight;
    }

    /// <summary>Each row is centred separately.</summary>
    public Vector2 GridCenter(int index, int cards)
    {
        var size = GridSize(cards);
        int row = index < CardsInRow ? 0 : 1, inRow = Math.Min(CardsInRow, cards - row * CardsInRow);
        float across = index % CardsInRow - (inRow - 1) / 2f, down = row - (RowsFor(cards) - 1) / 2f;
        return Screen / 2 + new Vector2(across * size.x * (1 + Gaps.x), down * size.y * (1 + Gaps.y));
    }

    private static int RowsFor(int cards) => cards <= CardsInRow ? 1 : 2;
}
