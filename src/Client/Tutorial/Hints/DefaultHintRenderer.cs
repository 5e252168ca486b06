namespace Gloamcraft.Client;

/// <summary>A hint without an arrow that is centred on its position.</summary>
public class DefaultHintRenderer : HintRendererWithTitle
{
    public const string TemplatePath = "UiPrefabs/Common/Hints/DefaultHintRenderer";

    public static DefaultHintRenderer Show(string? title, string description, Vector2 anchorPoint) =>
        Show<DefaultHintRenderer>(TemplatePath, title, description, anchorPoint);
}
