namespace Gloamcraft.Client;

/// <summary>One card in the picture that becomes the card atlas.</summary>
public class CardsScreenshotTemplate : SceneBehaviourProxy
{
    [Authored(Required = true)] private CardTexture3D card;

    /// <param name="cell">In pixels from the top left corner.</param>
    public void Show(string spriteName, UISpriteData cell)
    {
        card.SetTexture(CardResources.SpellTexture(spriteName) ?? CardResources.LockedCardTexture);
        Transform.LocalPosition = new Vector3(cell.x + cell.width / 2f, -cell.y - cell.height / 2f);
        Transform.LocalScale = new Vector3(cell.width, cell.height, 1f);
    }
}
