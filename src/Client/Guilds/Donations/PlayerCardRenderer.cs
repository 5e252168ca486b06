namespace Gloamcraft.Client;

/// <summary>A frame of any kind around a card's face, which gets its item.</summary>
public class PlayerCardRenderer : BaseCardRenderer
{
    [Authored(Required = true)] private CardRenderer cardRenderer;

    public CardRenderer CardRenderer => cardRenderer;
}
