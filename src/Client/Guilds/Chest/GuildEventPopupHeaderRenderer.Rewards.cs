namespace Gloamcraft.Client;

/// <summary>
/// A chest that has not ended: its current contents are on the left, and the possible additional ones on the right.
/// </summary>
public sealed partial class GuildEventPopupHeaderRenderer
{
    [Authored(Required = true)] private NGroup currentChestInfoGroup;
    [Authored(Required = true)] private NLocalizedLabel currentChestLevelLabel;
    [Authored(Required = true)] private UILabel currentChestCardsLabel;
    [Authored(Required = true)] private UILabel currentChestGoldLabel;
    [Authored(Required = true)] private NGroup teasingChestInfoGroup;
    [Authored(Required = true)] private UISprite chestSprite;
    [Authored(Required = true)] private NGroup chestProgressGroup;
    [Authored(Required = true)] private UISprite chestProgressSprite;
    [Authored(Required = true)] private UILabel chestProgressLabel;
    [Authored(Required = true)] private UILabel chestLevelLabel;
    [Authored(Required = true)] private NGroup nextChestInfoGroup;
    [Authored(Required = true)] private NLocalizedLabel nextChestLevelLabel;
    [Authored(Required = true)] private UILabel nextChestCardsLabel;
    [Authored(Required = true)] private UILabel nextChestGoldLabel;
    [Authored(Required = true)] private NGroup noNextChestGroup;

    private static int MaxLevel => GuildsModel.GuildSettings.MaxGuildChestLevel;

    private static (int Cards, int Gold) RewardOf(int level) =>
        level > 0 && Game.Settings.ChestSettings!.GetGuildChestReward(level) is { } reward
            ? (reward.NumberOfCardsLevelMultiplier, reward.GoldLevelMultiplier)
            : default;

    private void ShowRewards(VictoryPoints points, bool isActive)
    {
        var level = points.Level;
        var held = RewardOf(level);
        currentChestInfoGroup.Visible = isActive && level > 0;
        teasingChestInfoGroup.Visible = !currentChestInfoGroup.Visible;
        currentChestLevelLabel.SetLocalizationSettings(
            "guild_chest_event_level", level.ToStringLookup(), MaxLevel.ToStringLookup());
        currentChestCardsLabel.Text = held.Cards.ToStringLookup();
        currentChestGoldLabel.Text = held.Gold.ToAmountString();

        chestSprite.SpriteName = isActive ? GuildChestView.Sprite(level > 0) : "ui_guilds_chest_notReadyL";
        chestProgressGroup.Visible = isActive;
        chestProgressSprite.fillAmount = points.BarFill;
        chestProgressLabel.Text = GuildChestView.Progress(points);
        chestLevelLabel.Text = level > 0 ? level.ToStringLookup() : "";

        nextChestInfoGroup.Visible = level < MaxLevel;
        noNextChestGroup.Visible = level >= MaxLevel;
        if (level >= MaxLevel)
            return;
        if (isActive)
            ShowPromise("guild_chest_event_next_level", level + 1, held, "+");
        else
            ShowPromise("guild_chest_event_max_level", MaxLevel, default, "");
    }

    private void ShowPromise(string key, int level, (int Cards, int Gold) held, string sign)
    {
        var reward = RewardOf(level);
        nextChestLevelLabel.SetLocalizationSettings(key, level.ToStringLookup(), MaxLevel.ToStringLookup());
        nextChestCardsLabel.Text = sign + (reward.Cards - held.Cards).ToStringLookup();
        nextChestGoldLabel.Text = sign + (reward.Gold - held.Gold).ToAmountString();
    }
}
