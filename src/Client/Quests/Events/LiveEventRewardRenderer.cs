namespace Gloamcraft.Client;

/// <summary>The gold and items in the chest for a number of wins, or the increase by the next win.</summary>
public sealed class LiveEventRewardRenderer : NGroup
{
    private const float FadeSeconds = 0.5f, PauseBeforeReturn = 0.4f, DingSeconds = 1.8f;

    [Authored(Required = true)] public NLabel GoldRewardLabel, ItemRewardLabel;
    [Authored] public NLabel? GoldRewardDingLabel, ItemRewardDingLabel, AtXWins;

    public static int GoldDiff(int level) => GoldAt(level + 1) - GoldAt(level);

    public static int ItemDiff(int level) => ItemsAt(level + 1) - ItemsAt(level);

    public void Show(int level)
    {
        Write("", GoldAt(level), ItemsAt(level));
        AtXWins?.Label!.Text = level == 0
            ? NLocalization.Get("live_event_info_popup_prize_always")
            : NLocalization.Get("live_event_info_popup_prize_subtitle", [level.ToStringLookup()]);
    }

    public void ShowWithDing(int level)
    {
        Show(level);
        Ding(GoldRewardLabel, GoldRewardDingLabel, GoldDiff(level - 1));
        Ding(ItemRewardLabel, ItemRewardDingLabel, ItemDiff(level - 1));
    }

    public void ShowDiff(int level)
    {
        var gold = GoldDiff(level);
        var items = ItemDiff(level);
        VisibleAndEnabled = (gold != 0 || items != 0) && !LiveEventModel.Instance.EventExpired;
        Write("+", gold, items);
    }

    /// <summary>Moves the increase into the chest and then shows the next one.</summary>
    public void AnimatedUpdate(int level, LiveEventRewardRenderer flyInTarget)
    {
        flyInTarget.ShowWithDing(level);
        FadeAnimator.FadeOut(this, FadeSeconds, callback: () =>
        {
            ShowDiff(level);
            FadeAnimator.FadeIn(this, FadeSeconds, PauseBeforeReturn);
        });
    }

    private static int GoldAt(int level) => LiveEventModel.Instance.ChestRewardFor(level)?.goldAmount ?? 0;

    private static int ItemsAt(int level) => LiveEventModel.Instance.ChestRewardFor(level)?.itemsAmount ?? 0;

    /// <summary>
    /// The label would normally stay visible, but it must disappear before the increase of the next win is shown.
    /// </summary>
    private void Ding(NLabel amount, NLabel? gain, int difference)
    {
        if (gain == null)
            return;

        WizardEffects.Ding(amount, gain, difference);
        InvokeAfterSeconds(DingSeconds, () => FadeAnimator.FadeOut(gain, FadeSeconds));
    }

    private void Write(string sign, int gold, int items)
    {
        GoldRewardLabel.Label!.Text = sign + gold.ToAmountString();
        ItemRewardLabel.Label!.Text = sign + items.ToStringLookup();
    }
}
