namespace Gloamcraft.Client;

/// <summary>The level of a card on a badge in the colour of its rarity.</summary>
public class CardRendererRank : BaseCardRenderer
{
    [Authored(Required = true)] public NComponent ColorBackground;
    [Authored] public NComponent? RankLabel;
    [Authored] public NComponent? LevelLabel;

    /// <summary>If true, shows the level after the next upgrade.</summary>
    [Authored] public bool IsUpgradeOne;

    /// <summary>If true, the level is also shown for cards that have not been found yet.</summary>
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
