namespace Gloamcraft.BattleView;

/// <summary>A piece of ground that can be lit. It begins dark.</summary>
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
