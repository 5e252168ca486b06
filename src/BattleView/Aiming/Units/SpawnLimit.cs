namespace Gloamcraft.BattleView;

/// <summary>How far out in one lane a unit may be placed: an arrow, and the line that leads to it from the gate.</summary>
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
