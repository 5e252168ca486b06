namespace Gloamcraft.Client;

/// <summary>The game's label. Its text can contain icons for currencies, cards, clocks and similar items.</summary>
public class LabelZL : LabelWithPredefinedPlaceholders
{
    private const string AtlasPath = "Atlases/GeneralAtlas";

    public static readonly string DiamondsCurrencyPlaceholder = CurrencyTypeExtensions.GemsPlaceholder;
    public static readonly string ShardCurrencyPlaceholder = "{S}";
    public static readonly string GoldCurrencyPlaceholder = CurrencyTypeExtensions.GoldPlaceholder;
    public static readonly string CardPlaceholder = "{C}";
    public static readonly string XpPlaceholder = "{XP}";
    public static readonly string Clock = "{CL}";
    public static readonly string ChestKeyPlaceholder = "{K}";
    public static readonly string HourglassPlaceholer = "{H}";
    public static readonly string RefreshPlaceholder = "{R}";
    public static readonly string Dot = "{dot}";
    public static readonly string Rating = "{rat}";

    private static readonly List<PlaceholderSettings> PredefinedPlaceholders =
    [
        new(XpPlaceholder, "icon-xp", 1f, 2f, 0f),
        new(DiamondsCurrencyPlaceholder, "ui_currency_ico_premium_currency", 0.7f, 1.5f, 0f),
        new(GoldCurrencyPlaceholder, "ui_currency_ico_gold", 0.7f, 1.5f, 0f),
        new(CardPlaceholder, "ui_icon_cards", 0.8f, 1f, 0f),
        new(Dot, "ui_dot", 1f, 0.3f, 0f),
        new(ShardCurrencyPlaceholder, "ui_currency_ico_shards", 0.8f, 1f, 0f),
        new(Rating, "ui_rankInfo_trophy_icon", 1f, 1f, 0f),
        new(Clock, "ui_orbMaster_freeGift_timer_icon", 1f, 1.2f, 0f),
        new(ChestKeyPlaceholder, "ui_chestPanel_key_icon", 0.86f, 1.2f, 0f),
        new(HourglassPlaceholer, "ui_guilds_timer_icon", 0.829f, 1.1f, 0f),
        new(RefreshPlaceholder, "ui_refresh_icon", 1f, 1.2f, 0f),
    ];

    public override UIAtlas? PlaceholdersAtlas => NResources.Load<UIAtlas>(AtlasPath);
    public override List<PlaceholderSettings> AllPredefinedPlaceholders => PredefinedPlaceholders;

    /// <summary>The icon of a currency, or an empty text if it has none.</summary>
    public static string GetCurrencyPlaceholder(CurrencyType currency) => currency switch
    {
        CurrencyType.Soft => GoldCurrencyPlaceholder,
        CurrencyType.Hard => DiamondsCurrencyPlaceholder,
        _ => "",
    };

    /// <summary>Returns the localized text with a clock icon at {0} and the coloured time at {1}.</summary>
    public static string GetLocalizedTextWithClock(string key, TimeSpan remainingTime, Color32 color) =>
        string.Format(NLocalization.Get(key), Clock, GuiUtil.ColorLabelText(color, TimeUtilsZl.GetRemainingTime(remainingTime)));

    public static string GetLocalizedTextWithClock(string key, long endTimestamp, Color32 color) =>
        GetLocalizedTextWithClock(key, TimeUtils.TimeSpanBetweenEpochs(endTimestamp, Game.Clock.CurrentTime), color);
}
