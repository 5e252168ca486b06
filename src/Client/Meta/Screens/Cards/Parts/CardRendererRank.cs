namespace Gloamcraft.Client;

/// <summary>A card's level on a badge of its rarity.</summary>
public class CardRendererRank : BaseCardRenderer
{
    [Authored(Required = true)] public NComponent ColorBackground;
    [Authored] public NComponent? RankLabel;
    [Authored] public NComponent? LevelLabel;

    /// <summary>Shows the level that an upgrade leads to.</summary>
    [Authored] public bool IsUpgradeOne;

    /// <summary>Also for cards that aren't found yet.</summary>
    [Authored] public bool ShowAlways = true;

    protected override void DataChanged()
    {
        if (SpellDefinition is not { } card)
            return;
        var shown = ShowAlways || CardAlreadyFound;
        RankLabel?.Label!.Text = shown ? (card.DisplayedLevel + (IsUpgradeOne ? 1 : 0)).ToStringLookup() : "";
        LevelLabel?.Visible = shown;
        ColorBackground.Sprite!.SpriteName = CardResources.GetSpriteIcon(card.Rarity);
    }
}
