/*
 * Sets the frame sprite on each data change and can hide itself for cards not found yet.
 */
namespace Gloamcraft.Client;

/// <summary>The frame in the style of the card's rarity.</summary>
public class CardFrameRenderer : BaseCardRenderer
{
    [Authored(Required = true)] public NComponent Frame;
    [Authored] public bool IgnoreCardAlreadyFound = true;

    protected override void DataChanged()
    {
        base.DataChanged();
        // Without a frame name for the data, the base frame is used.
        Frame.Sprite!.SpriteName = FrameSpriteName ?? CardResources.Rarities.GetFullCardFrameBase();
        Visible = IgnoreCardAlreadyFound || CardAlreadyFound;
    }
}
