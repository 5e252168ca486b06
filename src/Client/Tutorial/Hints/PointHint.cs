namespace Gloamcraft.Client;

/// <summary>A hint whose arrow can move along its edge, between two spacers.</summary>
public abstract class PointHint : HintRendererWithTitle
{
    [Authored(Required = true)] protected NComponent arrow00;
    [Authored(Required = true)] protected NComponent arrow01;
    [Authored(Required = true)] protected NComponent arrowTip;
}
