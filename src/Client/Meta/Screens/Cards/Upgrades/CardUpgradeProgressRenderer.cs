using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Says how far a card is on its way to the next level, or that it can be upgraded now.</summary>
public class CardUpgradeProgressRenderer : BaseCardRenderer
{
    /// <summary>Its round ends need so much of the width.</summary>
    private const float SmallestBar = 0.25f;

    /// <summary>There a button says that an upgrade is ready.</summary>
    [Authored] public bool IsInCardInfo;

    [Authored(Required = true)] private NLabel progressLabel;

    /// <summary>Says what is counted, where there is room for that.</summary>
    [Authored] private NComponent? caption;
    [Authored] private bool ignoreCardAlreadyFound;

    /// <summary>Seen when the step that is named can be made now. Colours alone would not tell.</summary>
    [Authored] private NComponent? readySign;

    /// <summary>As wide as the share of the copies for the next level that are there, until it is ready.</summary>
    [Authored] private NComponent? copiesBar;

    public bool ShowProgressBar =>
        SpellDefinition is { IsTemporaryForLiveEvent: false } && (ignoreCardAlreadyFound || CardAlreadyFound);

    /// <summary>Between its levels a spell has nothing to count.</summary>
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
        copiesBar.Visible = card is { IsReadyToUpgrade: false, NextUpgradeInfo.IsUpgrade: true, LevelUpProgress: > 0 };
        copiesBar.Width = Width * Math.Clamp(card.LevelUpProgress, SmallestBar, 1);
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
        // Spells have no steps between their levels.
        var steps = IsSpell
            ? ""
            : card.SubLevel.ToStringLookup() + "/" + card.MyUpgradeTable.MaxSubLevel(card.Level).ToStringLookup();
        return (steps, colors.InfoColor);
    }
}
