/*
 * Arranges children in a row by telling the inherited linear layout that its main axis is
 * horizontal. The base class measures and places the children, and reads the gap, alignments and
 * size strategy through the overrides here. These pass enums on as numbers, so the numeric values
 * are part of the contract.
 */
namespace Gloamcraft.Framework;

public class NHorizontalLayout : NLinearLayout
{
    /// <summary>
    /// The numbers must match those of NLinearLayout.CrossSource, because Strategy casts one to the
    /// other.
    /// </summary>
    public enum MaxAbsoluteHeightStrategyType
    {
        BothParantAndChildren = 0,
        JustChildren = 1,
        JustParent = 2,
    }

    [Authored] private Dimension horizontalGap;
    [Authored] private VerticalAlignType verticalAlign;
    [Authored] private MaxAbsoluteHeightStrategyType maxAbsoluteHeightStrategy = MaxAbsoluteHeightStrategyType.JustParent;

    /// <summary>In actual pixels.</summary>
    public float HorizontalGap { get => horizontalGap; set => horizontalGap = value; }
    public VerticalAlignType VerticalAlignOfChildren { get => verticalAlign; set => verticalAlign = value; }

    public MaxAbsoluteHeightStrategyType MaxAbsoluteHeightStrategy
    {
        get => maxAbsoluteHeightStrategy;
        set => maxAbsoluteHeightStrategy = value;
    }

    public override LayoutTypes LayoutType => LayoutTypes.Horizontal;

    private protected override bool IsHorizontal => true;
    private protected override float Gap => horizontalGap;
    private protected override int RowAlign => (int)horizontalAlign;
    private protected override int ChildAlign => (int)verticalAlign;
    private protected override CrossSource Strategy => (CrossSource)maxAbsoluteHeightStrategy;

    /// <summary>Copies the settings of a vertical layout and swaps the axes.</summary>
    public NHorizontalLayout Initialize(NVerticalLayout column)
    {
        HorizontalGap = column.VerticalGap;
        // The cast keeps the number, so Left becomes Top and Right becomes Bottom. It relies on
        // both enums numbering start, centre and end alike.
        verticalAlign = (VerticalAlignType)column.HorizontalAlignOfChildren;
        horizontalAlign = (HorizontalAlignType)column.VerticalAlignOfChildren;
        maxAbsoluteHeightStrategy = (MaxAbsoluteHeightStrategyType)column.MaxAbsoluteWidthStrategy;
        ReverseSort = column.ReverseSort;
        return this;
    }
}
