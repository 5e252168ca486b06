namespace Gloamcraft.Client;

/// <summary>A hint with an arrow that can be moved along its edge by two spacers.</summary>
public abstract class PointHint : HintRendererWithTitle
{
    [Authored(Required = true)] protected NComponent arrow00;
    [Authored(Required = true)] protected NComponent arrow01;
    [Authored(Required = true)] protected NComponent arrowTip;
}
