/*
 * Keeps one list of placed rectangles and one of the space that is left. To insert a size,
 * FindBest tries it in the free rectangles, and Score turns the heuristic into two numbers by
 * which the candidates are compared. PlaceRect then cuts the winning place out of the free
 * rectangles it overlaps, using Split, and Prune drops pieces that add nothing. Init resets both
 * lists, so it must run before an instance is used for another area.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Packs rectangles into an area with the maximal rectangles algorithm. Sizes are whole numbers, and y points down.
/// </summary>
public class TexturePacker
{
    public enum FreeRectChoiceHeuristic
    {
        RectBestShortSideFit = 0,
        RectBestLongSideFit = 1,
        RectBestAreaFit = 2,
        RectBottomLeftRule = 3,
        RectContactPointRule = 4,
    }

    /// <summary>
    /// Finding space relies on the free list alone. This list serves ContactScore and Occupancy.
    /// </summary>
    private readonly List<Rect> usedRectangles = [];

    /// <summary>The free rectangles may overlap.</summary>
    private readonly List<Rect> freeRectangles = [];
    private int binWidth;
    private int binHeight;
    private bool allowRotations;

    public TexturePacker(int width, int height, bool rotations) => Init(width, height, rotations);

    public TexturePacker(Vector2 size, bool rotations) => Init(size, rotations);

    public (int Width, int Height) BinSize => (binWidth, binHeight);

    /// <summary>The used fraction of the area.</summary>
    public float Occupancy
    {
        get
        {
            long taken = 0;
            // The products are computed as long, because an area of 65536 by 65536 already exceeds
            // the range of int.
            foreach (var used in usedRectangles)
                taken += (long)(int)used.width * (int)used.height;
            return taken / (float)((long)binWidth * binHeight);
        }
    }

    public void Init(Vector2 size, bool rotations) => Init((int)size.x, (int)size.y, rotations);

    public void Init(int width, int height, bool rotations)
    {
        binWidth = width;
        binHeight = height;
        allowRotations = rotations;
        usedRectangles.Clear();
        freeRectangles.Clear();
        freeRectangles.Add(new Rect(0f, 0f, width, height));
    }

    public Rect Insert(Vector2 size, FreeRectChoiceHeuristic heuristic) => Insert((int)size.x, (int)size.y, heuristic);

    /// <summary>Returns an empty rectangle when there is no space.</summary>
    public Rect Insert(int width, int height, FreeRectChoiceHeuristic heuristic)
    {
        var best = FindBest(width, height, heuristic);
        // Candidate.None holds a default rectangle, so a height of 0 means that nothing was found
        // and nothing may be recorded.
        if (best.Place.height != 0f)
            PlaceRect(best.Place);
        return best.Place;
    }

    /// <summary>
    /// Inserts all rectangles, beginning with the one that fits best, and clears the list. The result is in the order of the
    /// list. It is null when one of them doesn't fit.
    /// </summary>
    public List<Rect>? Insert(List<Rect>? rects, FreeRectChoiceHeuristic heuristic)
    {
        // A null or empty list gives null too, just like a failure.
        if (rects is not { Count: > 0 })
            return null;
        // Filled with default rectangles first, because the places are set by index and not in
        // list order.
        var places = new List<Rect>(new Rect[rects.Count]);
        // Maps positions in the shrinking list to positions in the result. When the first of three
        // rectangles has been placed and removed, position 0 holds the former second one, and
        // order[0] is 1.
        var order = new List<int>();
        for (var i = 0; i < rects.Count; i++)
            order.Add(i);
        while (rects.Count > 0)
        {
            var chosen = -1;
            var best = Candidate.None;
            // All remaining rectangles are scored again in each round, because every placement
            // changes the free space. On a tie the earlier one wins.
            for (var i = 0; i < rects.Count; i++)
            {
                if (FindBest((int)rects[i].width, (int)rects[i].height, heuristic) is var candidate
                    && candidate.IsBetterThan(best))
                {
                    chosen = i;
                    best = candidate;
                }
            }
            // Rectangles placed before the failure stay recorded here and are already gone from
            // the caller's list. Init is needed to start over.
            if (chosen < 0)
                return null;
            PlaceRect(best.Place);
            places[order[chosen]] = best.Place;
            rects.RemoveAt(chosen);
            order.RemoveAt(chosen);
        }
        return places;
    }

    private Candidate FindBest(int width, int height, FreeRectChoiceHeuristic heuristic)
    {
        var best = Candidate.None;
        foreach (var free in freeRectangles)
        {
            Try(free, width, height);
            // A rotated place comes back with width and height swapped, which is how the caller
            // can recognize it.
            if (allowRotations)
                Try(free, height, width);
        }
        return best;

        void Try(Rect free, int w, int h)
        {
            if (w > free.width || h > free.height)
                return;
            var candidate = Score(free, w, h, heuristic);
            if (candidate.IsBetterThan(best))
                best = candidate;
        }
    }

    private Candidate Score(Rect free, int width, int height, FreeRectChoiceHeuristic heuristic)
    {
        var place = new Rect(free.x, free.y, width, height);
        var restX = Math.Abs((int)free.width - width);
        var restY = Math.Abs((int)free.height - height);
        var shorter = Math.Min(restX, restY);
        var longer = Math.Max(restX, restY);
        // For 30 by 50 in a free rectangle of 100 by 60, the rests are 70 and 10. Short side fit
        // scores (10, 70), long side fit (70, 10), and area fit (6000 - 1500 = 4500, 10). The
        // bottom left rule prefers the lowest bottom edge value, so places near the top, and then
        // the leftmost. Contact is negated because more of it is better while lower scores win.
        return heuristic switch
        {
            FreeRectChoiceHeuristic.RectBestLongSideFit => new Candidate(place, longer, shorter),
            FreeRectChoiceHeuristic.RectBestAreaFit =>
                new Candidate(place, (int)free.width * (int)free.height - width * height, shorter),
            FreeRectChoiceHeuristic.RectBottomLeftRule => new Candidate(place, (int)free.y + height, (int)free.x),
            FreeRectChoiceHeuristic.RectContactPointRule => new Candidate(place, -ContactScore(place), int.MaxValue),
            _ => new Candidate(place, shorter, longer),
        };
    }

    /// <summary>Returns the length of the edges that touch the border or other rectangles.</summary>
    private int ContactScore(Rect place)
    {
        // A place of 20 by 10 in the top left corner scores 10 + 20 = 30. A used rectangle that
        // touches its right edge along 4 units adds 4. Edges are compared for equality, which
        // works because the sizes are whole numbers.
        var score = 0f;
        if (place.x == 0f || place.XMax == binWidth)
            score += place.height;
        if (place.y == 0f || place.YMax == binHeight)
            score += place.width;
        foreach (var used in usedRectangles)
        {
            if (used.x == place.XMax || used.XMax == place.x)
                score += Common(used.y, used.YMax, place.y, place.YMax);
            if (used.y == place.YMax || used.YMax == place.y)
                score += Common(used.x, used.XMax, place.x, place.XMax);
        }
        return (int)score;
    }

    /// <summary>
    /// Returns the length shared by two intervals: 0 to 10 and 4 to 16 share 6. Separate intervals
    /// would give a negative number, hence the lower limit of 0.
    /// </summary>
    private static float Common(float start1, float end1, float start2, float end2) =>
        MathF.Max(0f, MathF.Min(end1, end2) - MathF.Max(start1, start2));

    private void PlaceRect(Rect place)
    {
        // The count is taken before the loop because Split appends its pieces to the same list.
        // They lie outside the place and need no check. After a removal the next rectangle moves
        // to index i, so i advances only when a rectangle is kept.
        for (int i = 0, left = freeRectangles.Count; left > 0; left--)
        {
            var free = freeRectangles[i];
            if (place.x >= free.XMax || place.XMax <= free.x || place.y >= free.YMax || place.YMax <= free.y)
            {
                i++;
                continue;
            }
            freeRectangles.RemoveAt(i);
            Split(free, place);
        }
        Prune();
        usedRectangles.Add(place);
    }

    /// <summary>
    /// Adds up to four strips, each as long as the free rectangle allows, so they overlap at the
    /// corners. Placing 30 by 20 at the top left of a free 100 by 100 leaves (0, 20, 100, 80) below
    /// and (30, 0, 70, 100) to the right. This keeps the largest possible spaces available for
    /// later sizes.
    /// </summary>
    private void Split(Rect free, Rect place)
    {
        if (place.y > free.y)
            freeRectangles.Add(new Rect(free.x, free.y, free.width, place.y - free.y));
        if (place.YMax < free.YMax)
            freeRectangles.Add(new Rect(free.x, place.YMax, free.width, free.YMax - place.YMax));
        if (place.x > free.x)
            freeRectangles.Add(new Rect(free.x, free.y, place.x - free.x, free.height));
        if (place.XMax < free.XMax)
            freeRectangles.Add(new Rect(place.XMax, free.y, free.XMax - place.XMax, free.height));
    }

    /// <summary>Removes free rectangles that lie inside others. Of two equal ones, the first is removed.</summary>
    private void Prune()
    {
        for (var i = 0; i < freeRectangles.Count; i++)
        {
            for (var j = i + 1; j < freeRectangles.Count; j++)
            {
                if (IsInside(freeRectangles[i], freeRectangles[j]))
                {
                    // Stepping back makes the outer loop visit the rectangle that moved into this
                    // index. The inner loop must end because the one it compared is gone.
                    freeRectangles.RemoveAt(i--);
                    break;
                }
                if (IsInside(freeRectangles[j], freeRectangles[i]))
                    freeRectangles.RemoveAt(j--);
            }
        }
    }

    private static bool IsInside(Rect inner, Rect outer) =>
        inner.x >= outer.x && inner.y >= outer.y && inner.XMax <= outer.XMax && inner.YMax <= outer.YMax;

    /// <summary>A possible position. Lower scores mean a better fit.</summary>
    private readonly record struct Candidate(Rect Place, int First, int Second)
    {
        /// <summary>
        /// The highest possible scores let the first place that fits replace it.
        /// </summary>
        public static readonly Candidate None = new(default, int.MaxValue, int.MaxValue);

        /// <summary>
        /// The second score only breaks ties, so (10, 70) beats (10, 80). Full equality returns
        /// false, which keeps the candidate found earlier.
        /// </summary>
        public bool IsBetterThan(Candidate other) => First < other.First || First == other.First && Second < other.Second;
    }
}
