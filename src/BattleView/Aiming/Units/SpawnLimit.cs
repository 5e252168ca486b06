namespace Gloamcraft.BattleView;

/// <summary>Shows the limit for placing units in a lane: an arrow, and a line from the gate to it.</summary>
public sealed class SpawnLimit : Component
{
    [Authored(Required = true)] private Renderer arrowRenderer, lineRenderer;
    [Authored(Required = true)] private Material arrow, arrowSelected, line, lineSelected;
    [Authored(Required = true)] private GroundHighlight highlight;

    public void Show(Vector3 position, bool isAimedAt)
    {
        Transform.Position = position;
        arrowRenderer.SharedMaterial = isAimedAt ? arrowSelected : arrow;
        lineRenderer.SharedMaterial = isAimedAt ? lineSelected : line;
        highlight.Highlighted = isAimedAt;
    }
}
