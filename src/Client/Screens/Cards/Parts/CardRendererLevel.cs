/*
 * Shows a card's level on a shield, with a fixed arrow and a second arrow that rises towards it in
 * a loop. DataChanged sets visibility, sprites and text and then calls UpdateUpgradeArrow, which
 * starts or stops the loop. ShowUpgrades calls the same method when it changes.
 */
namespace Gloamcraft.Client;

/// <summary>The level of a card. A rising arrow shows that there are enough copies for the next level.</summary>
public class CardRendererLevel : BaseCardRenderer
{
    public const string LevelSpriteName = "ui_cardRank_bground";
    public const string ArrowSpriteName = "ui_cardRank_mini_upgrade";

    private const float RiseDuration = 2f;

    [Authored] public bool IgnoreCardAlreadyFound = true;

    [Authored] private bool showUpgrades = true;

    /// <summary>If true, the shield has the colour of the card's rarity, as on small cards.</summary>
    [Authored] private bool hasColorOfRarity;
    [Authored] private NComponent? arrow;
    [Authored] private NComponent? arrowAnimated;
    [Authored(Required = true)] private NComponent levelLabel;

    public bool ShowUpgrades
    {
        get => showUpgrades;
        set
        {
            if (value == showUpgrades)
                return;
            showUpgrades = value;
            UpdateUpgradeArrow();
        }
    }

    public void UpdateUpgradeArrow()
    {
        // Both arrows are needed, because Rise takes its target height from the fixed one.
        if (arrow == null || arrowAnimated == null)
            return;
        var shown = showUpgrades && SpellDefinition is { HaveEnoughCards: true, NextUpgradeInfo.IsUpgrade: true };
        arrow.Visible = arrowAnimated.Visible = shown;
        if (!shown)
            arrowAnimated.StopAllAnimations(skipCallback: false);
        else if (!arrowAnimated.HasActiveAnimations)
            arrowAnimated.Loop01(Rise, RiseDuration);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        Visible = SpellDefinition != null && (IgnoreCardAlreadyFound || CardAlreadyFound);
        if (SpellDefinition is not { } card || !Visible)
            return;
        Sprite!.SpriteName = hasColorOfRarity ? CardResources.GetSpriteIcon(card.Rarity) : LevelSpriteName;
        levelLabel.Label!.Text = card.LevelToString;
        arrow?.Sprite!.SpriteName = ArrowSpriteName;
        arrowAnimated?.Sprite!.SpriteName = ArrowSpriteName;
        arrow?.Alpha = 0.75f;
        UpdateUpgradeArrow();
    }

    private void Rise(float progress)
    {
        // The alpha is a parabola: 0 at progress 0, 0.75 at 0.25, 1 at 0.5 and 0 again at 1. The
        // arrow is therefore invisible when the loop jumps back.
        arrowAnimated!.Alpha = 4f * progress * (1f - progress);
        arrowAnimated.Y = arrow!.Y * progress;
    }
}
