namespace Gloamcraft.Client;

/// <summary>The pictures of a battle's cards in one texture.</summary>
public sealed class CardsScreenshotAtlas(RenderTarget texture)
{
    private readonly Dictionary<string, UISpriteData> sprites = [];

    public RenderTarget Texture { get; } = texture;

    public void Add(string spriteName, UISpriteData rectangle) => sprites[spriteName] = rectangle;

    public UISpriteData? Get(string? spriteName)
    {
        if (string.IsNullOrEmpty(spriteName))
            return null;
        if (!sprites.TryGetValue(spriteName, out var rectangle))
            EngineLog.Info(spriteName + " not found in the card atlas!");
        return rectangle;
    }

    public void Destroy() => EngineObject.Destroy(Texture);
}
