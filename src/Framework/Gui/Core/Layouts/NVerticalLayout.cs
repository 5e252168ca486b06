/*
 * Supplies NLinearLayout with the settings of a column. The overrides translate this class's own
 * alignment, gap and strategy into the axis-neutral form of the base class, so no placing is done
 * here. Initialize can take these settings over from a row.
 */
namespace Gloamcraft.Framework;

public class NVerticalLayout : NLinearLayout
{
    public enum MaxAbsoluteWidthStrategyType
    {
        BothParantAndChildren = 0,
        JustChildren = 1,
        JustParent = 2,
    }

    [Authored] private Dimension verticalGap;
    [Authored] private VerticalAlignType verticallAlign;
    [Authored] private MaxAbsoluteWidthStrategyType maxAbsoluteWidthStrategy = MaxAbsoluteWidthStrategyType.JustParent;

    /// <summary>In actual pixels.</summary>
    public float VerticalGap { get => verticalGap; set => verticalGap = value; }
    public VerticalAlignType VerticalAlignOfChildren { get => verticallAlign; set => verticallAlign = value; }

    public MaxAbsoluteWidthStrategyType MaxAbsoluteWidthStrategy
    {
        get => maxAbsoluteWidthStrategy;
        set => maxAbsoluteWidthStrategy = value;
    }

    public override LayoutTypes LayoutType => LayoutTypes.Vertical;

    private protected override bool IsHorizontal => false;
    private protected override float Gap => verticalGap;
    private protected override int RowAlign => (int)verticallAlign;
    private protected override int ChildAlign => (int)horizontalAlign;
    /// <summary>
    /// The cast goes by number, so the values of MaxAbsoluteWidthStrategyType must stay in step
    /// with CrossSource.
    /// </summary>
    private protected override CrossSource Strategy => (CrossSource)maxAbsoluteWidthStrategy;

    /// <summary>Copies the settings of a horizontal layout and swaps the axes.</summary>
    public NVerticalLayout Initialize(NHorizontalLayout row)
    {
        // The gap lies along the stacking axis, so the row's horizontal gap becomes the vertical
        // one.
        VerticalGap = row.HorizontalGap;
        // The alignments trade places and are converted by number, not by name.
        horizontalAlign = (HorizontalAlignType)row.VerticalAlignOfChildren;
        verticallAlign = (VerticalAlignType)row.HorizontalAlignOfChildren;
        // A row strategy with the number 2 becomes JustParent.
        maxAbsoluteWidthStrategy = (MaxAbsoluteWidthStrategyType)row.MaxAbsoluteHeightStrategy;
        ReverseSort = row.ReverseSort;
        return this;
    }
}
