namespace Gloamcraft.Framework;

/// <summary>The list's scroll position and the visible items.</summary>
public partial class NScrollableList
{
    /// <summary>The offset is 0 at the start, and becomes negative when the list scrolls towards its end.</summary>
    public float CurrentContentOffset
    {
        get => Primary(MainPanel.ContentOffset);
        set => MainPanel.ContentOffset = Along(value, 0f);
    }

    /// <summary>The length of the viewport along the scrolling axis.</summary>
    public float PanelSize => Primary(PanelArea);
    public float ContentGroupSize => Primary(new Vector2(MainPanel.ContentGroup!.Width, MainPanel.ContentGroup.Height));
    public float PositionOfClippingStart => -CurrentContentOffset;
    public float PositionOfClippingEnd => PanelSize - CurrentContentOffset;

    /// <summary>Returns -1 when there are no items.</summary>
    public int FirstVisibleRendererIndex
    {
        get
        {
            if (ItemCount == 0 || !IsLaidOut)
                return -1;
            var start = PositionOfClippingStart;
            for (var line = FirstLineReaching(start); line < lines.Count; line++)
            {
                for (var i = lines[line].First; i < lines[line].End; i++)
                {
                    if (MathUtil.GreaterAndNotApproximatelyEqual(EndOf(i), start))
                        return i;
                }
            }
            return ItemCount - 1;
        }
    }

    /// <summary>Returns -1 when no item is fully visible.</summary>
    public int FirstFullyVisibleRendererIndex
    {
        get
        {
            var index = FirstVisibleRendererIndex;
            if (index >= 0 && MathUtil.LessAndNotApproximatelyEqual(StartOf(index), PositionOfClippingStart))
                index = NextRenderer(index);
            return index < ItemCount ? index : -1;
        }
    }

    /// <summary>Returns -1 when there are no items.</summary>
    public int LastVisibleRendererIndex
    {
        get
        {
            if (ItemCount == 0 || !IsLaidOut)
                return -1;
            var last = LastLineBefore(PositionOfClippingEnd);
            return last < 0 ? 0 : lines[last].End - 1;
        }
    }

    public int LastFullyVisibleRendererIndex
    {
        get
        {
            var index = LastVisibleRendererIndex;
            return index >= 0 && MathUtil.GreaterAndNotApproximatelyEqual(
                StartOf(index) + GetPrimaryRendererSize(index), PositionOfClippingEnd)
                ? index - 1
                : index;
        }
    }

    private Vector2 PanelArea => new(MainPanel.Width, MainPanel.Height);

    private float StartOf(int index) => Primary(precalculatedRendererPositions![index]);

    private float EndOf(int index) => StartOf(index) + Primary(precalculatedRendererSizes![index]);

    private int NextRenderer(int index)
    {
        do
            index++;
        while (index < ItemCount && IsGap(index));
        return index;
    }

    /// <summary>Returns the last line that begins before the given position, or -1.</summary>
    private int LastLineBefore(float end)
    {
        var low = 0;
        var high = lines.Count;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (lines[middle].Start < end)
                low = middle + 1;
            else
                high = middle;
        }

        return low - 1;
    }
}
