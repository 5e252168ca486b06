namespace Gloamcraft.Client;

/// <summary>The animated arrow between a card's current level and the next one.</summary>
public class CardInfoRankArrowRenderer : BaseCardRenderer
{
    [Authored(Required = true)] public NComponent UpgradeArrowSprite;

    public void PlayArrowsAnimation()
    {
        UpgradeArrowSprite.StopAllAnimations(skipCallback: true);
        UpgradeArrow.Loop(UpgradeArrowSprite);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        Visible = Card != null;
        if (Visible)
            PlayArrowsAnimation();
    }
}
