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

    /// <summary>
    /// Replaces the label while the next upgrade isn't possible, so that the cards that can be upgraded stand out.
    /// </summary>
    [Authored] private NLabel? quietLabel;

    /// <summary>
    /// A bar beside <see cref="quietLabel"/> with the same progress: the steps of this level, or the copies for the next one.
    /// </summary>
    [Authored] private NProgressBar? quietBar;

    public bool ShowProgressBar => SpellDefinition is { IsTemporaryForLiveEvent: false, IsMaxedOut: false }
        && (ignoreCardAlreadyFound || CardAlreadyFound);

    public bool IsSpell => SpellDefinition != null && Settings!.IsSpell;

    protected override void DataChanged()
    {
        base.DataChanged();
        Visible = ShowProgressBar;
        if (!ShowProgressBar)
            return;
        var card = SpellDefinition!;
        var (text, color) = Describe(card, Game.GeneralSettings!);
        Write(progressLabel, text, color);
        caption?.Visible = text != "";
        var isReady = card.IsReadyToUpgrade;
        readySign?.Visible = isReady;
        if (quietLabel == null)
            return;
        Write(quietLabel, text, color);
        progressLabel.Visible = isReady;
        quietLabel.Visible = !isReady;
        quietBar?.Visible = !isReady;
        quietBar?.Position = card.NextUpgradeInfo.IsUpgrade ? card.LevelUpProgress : card.SubLevelProgress;
    }

    protected override void OnDragStarted(DragStartedEventArgs args) => Visible = false;

    protected override void OnDragEnded(DragEndedEventArgs args) => Visible = ShowProgressBar;

    private static void Write(NLabel label, string text, Color color)
    {
        label.Label!.Text = text;
        label.Label.SetColorAndPreserveAlpha(color);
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
