using System.Linq;
using System.Text;
using System.Text.RegularExpressions;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using static Gloamcraft.Client.Tests.Mentions;
using static Gloamcraft.Client.Tests.Series;

namespace Gloamcraft.Client.Tests;

/// <summary>Checks that the English texts and the code that uses them match.</summary>
public class TextNamesTests
{
    private const string Call = @"(NLocalization\.Get|BattleTexts\.Get|ToastLocalized|SetLocalizationSettings)\(\s*";

    private static readonly Regex FirstArgument = new(Call + "$", RegexOptions.RightToLeft);
    private static readonly Regex PlaceOfKey = new($@"({Call}|KeyTemplate =)([^,()]*[?:])?\s*$", RegexOptions.RightToLeft);

    private readonly Vocabulary english;

    public TextNamesTests()
    {
        ClientProgram.RegisterContent();
        english = NLocalization.Instance.DefaultLanguage;
    }

    /// <summary>"game check" does the same for the content.</summary>
    [Fact]
    public void Every_text_key_in_code_has_a_text() => AssertAll(
        InAllCode.Where(mention => mention.Text != "" && PlaceOfKey.IsMatch(mention.Before)),
        mention => mention.IsPattern ? english.Keys.Any(mention.ToRegex().IsMatch) : english.ContainsKey(mention.Text));

    /// <summary>
    /// Keys are also passed to helper methods. A string counts as a key if it has at least three words, and other keys begin with
    /// the same one.
    /// </summary>
    [Fact]
    public void Every_string_that_looks_like_a_text_key_is_one()
    {
        var families = english.Keys.Select(key => key.Split('_')[0]).ToHashSet();
        var files = Platform.Content.Files.Select(file => file.Name).ToHashSet();
        AssertAll(
            InAllCode.Where(mention => Regex.IsMatch(mention.Text, "^[A-Za-z]+(_[A-Za-z0-9]+){2,}$")
                && families.Contains(mention.Text.Split('_')[0]) && !files.Contains(mention.Text)),
            mention => english.ContainsKey(mention.Text) || english.Keys.Any(key => $"_{key}_".Contains($"_{mention.Text}_")));
    }

    [Fact]
    public void Every_text_key_pattern_has_a_text_for_each_value() => AssertAll<string>(
        [
            .. Fill("edit_deck_title_{}", Wizards),
            .. Fill("edit_deck_not_enough_cards_for_{}", Wizards),
            .. Fill("edit_deck_not_enough_cards_one_more_for_{}", Wizards),
            .. Fill("card_rarity_{}", Lower<CardRarity>()),
            .. Fill("{}_rarity_description", Lower<CardRarity>()),
            .. Fill("class_{}", Lower<UpgradeCurrencyClass>()),
            .. Fill("upgrade_tier_{}_name", Lower<UpgradeCurrencyTier>()),
            .. Fill("upgradeItem_{}", UpgradeItems),
            .. Fill("resource_name_{}", UpgradeItems),
            .. Fill("chest_type_{}", Chests),
            .. Fill("chest_{}_description", Chests.Select(type => (int)type)),
            .. Fill("guild_info_popup_role_{}", Enum.GetNames<ClanRole>()),
            .. Fill("guild_type_{}", Enum.GetNames<ClanType>()),
            .. Fill("guild_sort_type_{}", Enum.GetNames<GuildInfoSortType>()),
            .. Fill("country_{}", CountryInfo.AllCountries.Append(CountryInfo.International).Select(country => country.Id)),
        ],
        english.ContainsKey);

    [Fact]
    public void Everything_named_in_records_has_a_text() => AssertAll<string>(
        [
            .. Fill("arena_name_{}", Arenas),
            .. Fill("avatar_title_{}", Avatars),
            .. Fill("gold_pack_title_{}", Records.EconomySettings!.GoldPackageses.Select(pack => pack.Id)),
            .. Fill("shop_vip_offer_{}", Enumerable.Range(0, Shop.VipPacks.Count)),
            .. Fill("shop_starter_pack_chest_{}",
                Shop.Deals.Where(deal => deal.Type == OfferType.StarterPack).Select(deal => (int)deal.Chest)),
            .. Fill("battle_messages_mechanics_settings_hint_{}",
                Enumerable.Range(0, ClientSettingsProvider.HintsSettings!.NumOfHints)),
            .. Fill("tutorial_level_{}_botName", Records.TutorialSettings!.TutorialBattlesOrder),
            .. Fill("waiting_for_opponent_hint_tutorial_{}", Records.TutorialSettings.TutorialBattlesOrder),
            .. Fill("gems_pack_title_{}", GemPacks),
            .. Fill("live_event_title_{}", Challenges),
            .. Fill("live_event_description_{}", Challenges),
        ],
        english.ContainsKey);

    [Fact]
    public void Texts_have_as_many_placeholders_as_the_code_passes_values() => AssertAll(
        InAllCode.Where(mention => FirstArgument.IsMatch(mention.Before) && english.ContainsKey(mention.Text)),
        mention => ValuesGiven(mention) is not { } given
            || given == CompositeFormat.Parse(english[mention.Text]!).MinimumArgumentCount);

    [Fact]
    public void Every_text_is_used()
    {
        var mentions = InAllCode.Concat(InContent).ToList();
        Type[] ofEach =
        [
            typeof(WizardType), typeof(SpellSettings), typeof(NLocalization), typeof(ViewRules), typeof(UserModel),
            typeof(ClientProgram),
        ];
        var types = ofEach.SelectMany(type => type.Assembly.GetTypes()).ToList();
        var written = mentions.Select(mention => mention.Text).Concat(types.Select(type => type.Name)).ToHashSet();
        var patterns = mentions.Where(mention => mention.IsPattern && Regex.IsMatch(mention.Text, "[A-Za-z]{4}_|_[a-z]{4}"))
            .DistinctBy(mention => mention.Text).Select(mention => mention.ToRegex()).ToList();
        var members = types.Where(type => type.IsEnum).SelectMany(Enum.GetNames)
            .SelectMany(name => new[] { name, name.Split('_')[^1] }).ToHashSet(StringComparer.OrdinalIgnoreCase);

        AssertAll(
            english.Keys, key => written.Contains(key) || IsJoined(key) || patterns.Any(pattern => Fills(pattern.Match(key))));

        bool IsJoined(string key) => Enumerable.Range(1, key.Length - 1).Any(cut => key[cut] == '_' && key.Count('_') > 1
            && written.Contains(key[..cut]) && (written.Contains(key[cut..]) || written.Contains(key[(cut + 1)..])));

        bool Fills(Match match) => match.Success && match.Groups.Values.Skip(1).All(hole => IsValue(hole.Value));

        // A pattern only matches keys that it can produce, with numbers, enum members and strings that occur in the code.
        bool IsValue(string text) => IsWord(text) || Enumerable.Range(1, Math.Max(0, text.Length - 1)).Any(cut =>
            text[cut] == '_' && members.Contains(text[..cut]) && IsValue(text[(cut + 1)..])
            || IsWord(text[..cut]) && (written.Contains(text[cut..]) || written.Contains(Mention.Hole + text[cut..])));

        bool IsWord(string text) => int.TryParse(text, out _) || written.Contains(text) || members.Contains(text);
    }

    private static IEnumerable<string> UpgradeItems =>
        Names<UpgradeCurrencyClass>().SelectMany(_ => Names<UpgradeCurrencyTier>(), (itemClass, tier) => $"{itemClass}_{tier}");

    /// <summary>The names of the live events, which the server creates for each epic card.</summary>
    private static IEnumerable<string> Challenges => Values<SpellType>()
        .Where(card => SpellTypeUtil.SpellSettings(card) is { AvailableToUser: true, Rarity: CardRarity.Epic })
        .Select(card => card.ToString().Split('_')[^1]).Append("Classic").Select(name => name + "Challenge");

    /// <summary>
    /// Returns how many values the call inserts, or null if the code does not show it: the values are in a variable, or the
    /// caller inserts them.
    /// </summary>
    private static int? ValuesGiven(Mention key)
    {
        var rest = key.After.TrimStart();
        if (rest.StartsWith(')'))
            return key.Before.Contains("Format(") || rest.Contains("SwapPlaceholders") ? null : 0;
        if (!key.Before.TrimEnd().EndsWith("NLocalization.Get(", StringComparison.Ordinal))
            return Commas(rest);
        return Regex.Match(rest, @"^,\s*\[") is { Success: true } list ? Commas(rest[list.Length..]) + 1 : null;
    }

    /// <summary>Counts the commas up to the closing bracket.</summary>
    private static int Commas(string list)
    {
        int depth = 0, commas = 0;
        foreach (var character in list.TakeWhile(_ => depth >= 0))
        {
            depth += character switch { '(' or '[' => 1, ')' or ']' => -1, _ => 0 };
            if (character == ',' && depth == 0)
                commas++;
        }
        return commas;
    }
}
