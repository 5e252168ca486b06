/*
 * Limits scrolling to a horizontal slice of the content: the bounds span the active range in x and
 * the full height of the content group in y. Setting the range recalculates the bounds at once.
 */
namespace Gloamcraft.Client;

/// <summary>A scrollable area that is limited to a part of its content.</summary>
public class SpellUpgradeContentHolder : NDraggableContentHolder
{
    [Authored] private Range<float> activeContentRange;

    public Range<float> ActiveContentRange
    {
        get => activeContentRange;
        set
        {
            activeContentRange = value;
            CalculateContentBounds();
        }
    }

    public override void GetContentBounds(
        out Vector3 topLeft, out Vector3 topRight, out Vector3 bottomRight, out Vector3 bottomLeft)
    {
        var left = activeContentRange.LowerBound;
        var right = activeContentRange.UpperBound;
        // Local y is 0 at the top edge and falls downwards, so the bottom edge is negative.
        var bottom = -ContentGroup!.Height;
        topLeft = InWorld(left, 0f);
        topRight = InWorld(right, 0f);
        bottomRight = InWorld(right, bottom);
        bottomLeft = InWorld(left, bottom);
    }

    private Vector3 InWorld(float x, float y) => ContentGroup!.Transform.TransformPoint(new Vector3(x, y));
}
