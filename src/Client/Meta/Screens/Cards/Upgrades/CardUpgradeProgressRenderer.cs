using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Shows a card's progress towards the next level, or that it can be upgraded now.</summary>
public class CardUpgradeProgressRenderer : BaseCardRenderer
{
    /// <summary>True in the card info popup, where a button shows that an upgrade is possible.</summary>
    [Authored] public bool IsInCardInfo;

    [Authored(Required = true)] private NLabel progressLabel;

    /// <summary>Describes the displayed number, if there is enough space.</summary>
    [Authored] private NComponent? caption;
    [Authored] private bool ignoreCardAlreadyFound;

    /// <summary>Visible when the next upgrade is possible, because the colour alone is not clear enough.</summary>
    [Authored] private NComponent? readySign;

    /// <summary>Replaces the text while copies for the next level are missing, and shows how many the player has.</summary>
    [Authored] private NProgressBar? copiesBar;

    public bool ShowProgressBar =>
        SpellDefinition is { IsTemporaryForLiveEvent: false } && (ignoreCardAlreadyFound || CardAlreadyFound);

    /// <summary>False for a spell card between its levels, because it has no progress to show.</summary>
    public bool HasText => !string.IsNullOrEmpty(progressLabel.Label!.Text);

    public bool IsSpell => SpellDefinition != null && Settings!.IsSpell;

    protected override void DataChanged()
    {
        base.DataChanged();
        Visible = ShowProgressBar;
        if (!ShowProgressBar)
            return;
        var (text, color) = Describe(SpellDefinition!, Game.GeneralSettings!);
        progressLabel.Label!.Text = text;
        progressLabel.Label.SetColorAndPreserveAlpha(color);
        caption?.Visible = HasText;
        readySign?.Visible = SpellDefinition!.IsReadyToUpgrade;
        ShowCopies(SpellDefinition!);
    }

    protected override void OnDragStarted(DragStartedEventArgs args) => Visible = false;

    protected override void OnDragEnded(DragEndedEventArgs args) => Visible = ShowProgressBar;

    private void ShowCopies(SpellDefinition card)
    {
        if (copiesBar == null)
            return;
        copiesBar.Visible = card is { IsReadyToUpgrade: false, NextUpgradeInfo.IsUpgrade: true };
        copiesBar.Position = card.LevelUpProgress;
        progressLabel.Visible = !copiesBar.Visible;
    }

    private (string Text, Color Color) Describe(SpellDefinition card, GeneralMechanicsSettings colors)
    {
        if (!IsInCardInfo && (card.IsReadyToRankUp || card.NextUpgradeInfo.IsUpgrade))
        {
            return (NLocalization.Get("card_renderer_rank_up_progress_bar"),
                card.IsReadyToRankUp ? colors.BigUpgradeColor : colors.InfoColor);
        }
        if (!IsInCardInfo && card.IsReadyToUpgrade)
            return (NLocalization.Get("card_renderer_level_up_progress_bar"), colors.MiniUpgradeColor);
        // Spell cards have no small upgrades between their levels.
        var steps = IsSpell
            ? ""
            : card.SubLevel.ToStringLookup() + "/" + card.MyUpgradeTable.MaxSubLevel(card.Level).ToStringLookup();
        return (steps, colors.InfoColor);
    }
}
