namespace Gloamcraft.Client;

/// <summary>A frame around a card renderer, to which it passes its data.</summary>
public class PlayerCardRenderer : BaseCardRenderer
{
    [Authored(Required = true)] private CardRenderer cardRenderer;

    public CardRenderer CardRenderer => cardRenderer;
}
