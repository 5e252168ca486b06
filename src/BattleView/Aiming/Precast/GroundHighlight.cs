namespace Gloamcraft.BattleView;

/// <summary>A marker on the ground that can be highlighted. It is not highlighted at first.</summary>
public sealed class GroundHighlight : Component
{
    [Authored(Required = true)] private Renderer highlightRenderer;

    public bool Highlighted
    {
        get => highlightRenderer.EngineEnabled;
        set => highlightRenderer.EngineEnabled = value;
    }

    protected override void EngineAwake() => Highlighted = false;
}
