/*
 * Three layouts that differ in the LayoutTypes value they report, so code holding a plain NLayout
 * can tell them apart without testing the class. The settings class adds no members to
 * NLayoutSettings and serves only as a distinct type.
 */
namespace Gloamcraft.Client;

[Shell]
public class NGridLayout : NLayout
{
    public override LayoutTypes LayoutType => LayoutTypes.Grid;

    [Shell]
    public override void SizeChanged(float contentLeft, float contentTop, float contentWidth, float contentHeight)
    {
    }
}

[Shell]
public class NIsometricGridLayout : NLayout
{
    public override LayoutTypes LayoutType => LayoutTypes.IsometricGrid;

    [Shell]
    public override void SizeChanged(float contentLeft, float contentTop, float contentWidth, float contentHeight)
    {
    }
}

[Shell]
public class NAspectRatioLayout : NLayout
{
    public override LayoutTypes LayoutType => LayoutTypes.AspectRatio;

    [Shell]
    public override void SizeChanged(float contentLeft, float contentTop, float contentWidth, float contentHeight)
    {
    }
}

[Shell]
public class NAspectRatioLayoutSettings : NLayoutSettings
{
}
