using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>Calculates the positions of all items after each change, one line at a time.</summary>
public partial class NScrollableList
{
    /// <summary>The positions by index. Those of gap entries are zero.</summary>
    private List<Vector2>? precalculatedRendererPositions;
    private List<Vector2>? precalculatedRendererSizes;

    /// <summary>Sorted by position, so that the visible lines are found by binary search.</summary>
    private readonly List<Line> lines = [];
    private List<float>? snapPositions;

    /// <summary>Returns the item's size along the list. Subclasses override it to give items different sizes.</summary>
    public virtual float GetPrimaryRendererSize(object? item) => Primary(DesiredRendererSize);

    public virtual float GetSecondaryRendererSize(object? item) => Secondary(DesiredRendererSize);

    public float GetPrimaryRendererSize(int index) =>
        index >= 0 && index < ItemCount
            ? GetPrimaryRendererSize(DataProvider![index])
            : throw new ArgumentOutOfRangeException(nameof(index), index, "Invalid index value");

    private int ItemCount => DataProvider?.Count ?? 0;

    private bool IsLaidOut => precalculatedRendererPositions != null;

    /// <summary>Whether the list can stop scrolling at this item.</summary>
    protected virtual bool ShouldSnapToRenderer(int index) => true;

    private bool IsGap(int index) => DataProvider![index] is GapBetweenRenderers;

    private void InitPrecalculatedRenderersSizes()
    {
        var sizes = precalculatedRendererSizes ??= new List<Vector2>(ItemCount);
        sizes.Clear();
        for (var i = 0; i < ItemCount; i++)
        {
            var item = DataProvider![i];
            sizes.Add(item is GapBetweenRenderers { GapSize.ActualValue: var size }
                ? new Vector2(size, size)
                : Along(GetPrimaryRendererSize(item), GetSecondaryRendererSize(item)));
        }
    }

    private void InitPrecalculatedRenderersPositions()
    {
        var positions = precalculatedRendererPositions ??= new List<Vector2>(ItemCount);
        positions.Clear();
        for (var i = 0; i < ItemCount; i++)
            positions.Add(default);
    }

    /// <summary>Calculates the positions and returns the size of the content.</summary>
    private float UpdatePrecalculatedRendererPositionList()
    {
        var size = PlaceItems(leadingContentOffset);
        if (!alignsToEnd || size >= PanelSize)
            return size;
        PlaceItems(leadingContentOffset + PanelSize - size);
        return PanelSize;
    }

    /// <param name="start">The position of the first item.</param>
    private float PlaceItems(float start)
    {
        InitPrecalculatedRenderersSizes();
        InitPrecalculatedRenderersPositions();
        lines.Clear();
        var pass = new LayoutPass(this, start);
        for (var i = 0; i < precalculatedRendererSizes!.Count; i++)
        {
            if (IsGap(i))
                pass.AddGap(i);
            else
                pass.Add(i);
        }

        pass.CompleteLine();
        return pass.Extent + tailingContentOffset;
    }

    private void RecalculateGapsToFillAllImpl()
    {
        var size = Secondary(DesiredRendererSize);
        var available = Secondary(PanelArea);
        if (Scalar.Approximately(size, 0f))
        {
            Logger.FatalError("Renderer size not set", this);
            return;
        }

        var count = renderersPerSecondaryAxis != 0 ? renderersPerSecondaryAxis : (int)(available / size);
        var fitting = (count >= 2 ? (available - size * count) / (count - 1) : 0f) - FineTuning;
        SecondaryAxisResizeStrategy = SecondaryAxisResizeStrategyType.DoNotResize;
        Gap = new Vector2(fitting, fitting);
    }

    /// <summary>Adds a snap position for the first item of each line.</summary>
    private void SetSnappingPointsToDraggablePanel()
    {
        if (!snapToRenderers || !IsLaidOut)
        {
            MainPanel.HorizontalContentSnapPoints = null;
            MainPanel.VerticalContentSnapPoints = null;
            return;
        }

        var positions = snapPositions ??= [];
        positions.Clear();
        float? previous = null;
        for (var i = 0; i < ItemCount; i++)
        {
            if (IsGap(i))
                continue;
            var place = Primary(precalculatedRendererPositions![i]);
            var isNewLine = previous is not { } before || !MathUtil.Approximately(place, before);
            if (previous == null || isNewLine && ShouldSnapToRenderer(i))
            {
                positions.Add(place - (snapToRenderersOrigin == SnapToRenderersOrigin.Center
                    ? (PanelSize - Primary(precalculatedRendererSizes![i])) / 2f
                    : 0f));
            }
            previous = place;
        }

        MainPanel.HorizontalContentSnapPoints = IsHorizontal ? positions : null;
        MainPanel.VerticalContentSnapPoints = IsHorizontal ? null : positions;
    }

    /// <summary>The items from First to End - 1. Reach is the end of the content up to and including this line.</summary>
    private readonly record struct Line(int First, int End, float Start, float Reach);

    /// <summary>Iterates over the items, groups them into lines and places each complete line.</summary>
    private ref struct LayoutPass(NScrollableList list, float start)
    {
        private readonly NScrollableList list = list;
        private readonly List<Vector2> sizes = list.precalculatedRendererSizes!;
        private readonly float available = list.Secondary(list.PanelArea);
        private readonly float primaryGap = list.Primary(list.Gap);
        private readonly float secondaryGap = list.Secondary(list.Gap);
        private readonly int perLine = list.renderersPerSecondaryAxis;
        private readonly SecondaryAxisResizeStrategyType strategy = list.secondaryAxisResizeStrategy;

        private float cursor = start;
        private int first;
        private int count;
        private float lineExtent;
        private float secondarySum;

        public float Extent { get; private set; }

        public void Add(int index)
        {
            if (count == 0)
                first = index;
            var isLast = perLine != 0 && count + 1 == perLine;
            if (!isLast)
            {
                secondarySum += list.Secondary(sizes[index]);
                if (!MathUtil.LessOrApproximatelyEqual(secondarySum, available))
                {
                    if (count > 0)
                    {
                        CompleteLine();
                        Add(index);
                        return;
                    }

                    // This is not an error while the list has no size, because the layout is repeated when it gets one.
                    if (available > 0f)
                    {
                        Logger.FatalError(string.Format(
                            CultureInfo.InvariantCulture, "Renderer size you set for index {0} is bigger that entire list.",
                            index), list);
                    }
                }

                if (strategy != SecondaryAxisResizeStrategyType.ResizeGaps)
                    secondarySum += secondaryGap;
            }

            count++;
            lineExtent = MathF.Max(lineExtent, list.Primary(sizes[index]));
            if (isLast)
                CompleteLine();
        }

        public void AddGap(int index)
        {
            if (count > 0)
            {
                CompleteLine();
                cursor -= primaryGap;
            }

            cursor += list.Primary(sizes[index]);
            if (!list.useNewGaps)
                cursor += primaryGap;
        }

        public void CompleteLine()
        {
            if (count == 0)
                return;
            switch (strategy)
            {
                case SecondaryAxisResizeStrategyType.ResizeRenderers:
                    ResizeRenderers();
                    Place(secondaryGap);
                    break;
                case SecondaryAxisResizeStrategyType.ResizeGaps:
                    Place(GapThatFills());
                    break;
                default:
                    Place(secondaryGap);
                    break;
            }

            Extent = MathF.Max(Extent, cursor + lineExtent);
            list.lines.Add(new Line(first, first + count, cursor, Extent));
            cursor += lineExtent + primaryGap;
            count = 0;
            lineExtent = 0f;
            secondarySum = 0f;
        }

        private readonly int Places => perLine != 0 ? perLine : Math.Max(count, 1);

        private readonly void ResizeRenderers()
        {
            var width = (available - (Places - 1) * secondaryGap) / Places;
            for (var i = first; i < first + count; i++)
                sizes[i] = list.Along(list.Primary(sizes[i]), width);
        }

        /// <summary>Returns the gap of a full line, which is also used in a line with fewer items.</summary>
        private readonly float GapThatFills()
        {
            var total = Math.Max(Places - count, 0) * list.Secondary(list.DesiredRendererSize);
            for (var i = first; i < first + count; i++)
                total += list.Secondary(sizes[i]);
            return Places > 1 ? (available - total) / (Places - 1) : 0f;
        }

        private readonly void Place(float gap)
        {
            var secondary = 0f;
            for (var i = first; i < first + count; i++)
            {
                list.precalculatedRendererPositions![i] = list.Along(cursor, secondary);
                secondary += list.Secondary(sizes[i]) + gap;
            }
        }
    }
}
