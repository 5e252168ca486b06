namespace Gloamcraft.Client;

/// <summary>
/// A card in an entry of the battle history. It is initially invisible, and the entry fades it in with a flash.
/// </summary>
public class ReplayCardRenderer : BaseCardRenderer
{
    [Authored(Required = true)] private CardRenderer cardRenderer;
    [Authored(Required = true)] private NComponent whiteFlash;

    public CardRenderer CardRenderer => cardRenderer;

    public NComponent WhiteFlash => whiteFlash;

    protected override void DataChanged()
    {
        base.DataChanged();
        cardRenderer.Data = Data;
        Alpha = 0f;
        cardRenderer.ManaGroup?.Alpha = 0f;
    }
}
