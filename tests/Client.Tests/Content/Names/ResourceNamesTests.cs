using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Gloamcraft.Battle;
using static Gloamcraft.Client.Tests.Mentions;
using static Gloamcraft.Client.Tests.Series;

namespace Gloamcraft.Client.Tests;

/// <summary>Checks that the templates, pictures and sprites named in the code exist.</summary>
public class ResourceNamesTests
{
    /// <summary>Folders that loaders add to the paths in the code.</summary>
    private static readonly string[] Roots = ["", "ArtPrefabs/", "GameMechanics/"];

    public ResourceNamesTests() => ClientProgram.RegisterContent();

    private static HashSet<string> Sprites =>
        [.. Platform.Content.LoadAll<Sheet>("Atlases").SelectMany(sheet => sheet.Pictures).Select(picture => picture.Name)];

    /// <summary>Resource paths contain no dot. Texts with a dot are addresses or sentences.</summary>
    [Fact]
    public void Every_resource_path_in_the_code_has_a_file()
    {
        var paths = Platform.Content.Files.SelectMany(file => Roots.Where(file.IsBelow).Select(root => file.Path[root.Length..]))
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
        var folders = paths.Select(path => path.Split('/')[0]).ToHashSet(StringComparer.OrdinalIgnoreCase);
        var optional = InClient.Where(mention => mention.Before.EndsWith("NResources.IsValid("))
            .Select(mention => mention.Text).ToList();
        AssertAll(
            InClient.Where(mention => folders.Contains(Regex.Match(mention.Text, @"^[A-Z][\w ]+(?=/)").Value))
                .Where(mention => !mention.Text.Contains('.') && !optional.Contains(mention.Text)),
            mention => mention.IsPattern
                ? paths.Any(mention.ToRegex(RegexOptions.IgnoreCase).IsMatch)
                : paths.Contains(mention.Text) || Directory.Exists(Path.Combine(Repository.Content, mention.Text)));
    }

    [Fact]
    public void Loaded_templates_have_the_component_that_the_code_expects()
    {
        Type[] ofEach = [typeof(ClientProgram), typeof(ViewRules), typeof(UserModel), typeof(NResources)];
        var components = ofEach.SelectMany(type => type.Assembly.GetTypes())
            .Where(type => type.IsSubclassOf(typeof(Component))).ToLookup(type => type.Name);
        AssertAll(
            InClient.Where(mention => !mention.IsPattern && Platform.Content.Exists(mention.Text) && Asked(mention).Any()),
            mention => Asked(mention).Any(type => Platform.Content.Load(mention.Text, type) != null));

        IEnumerable<Type> Asked(Mention path) => components[Regex.Match(path.Before, @"<(\w+)>\(\s*$").Groups[1].Value];
    }

    [Fact]
    public void Every_resource_path_pattern_has_a_file_for_each_value() => AssertAll<string>(
        [
            .. Fill("Wizards/PreviewTextures/ui_char_tex_{}", Wizards),
            .. Fill("Wizards/EditDeck/{}_group", Wizards),
            .. Fill("Chests/Chest_{}", Chests.Where(type => !Regex.IsMatch(type.ToString(), "Quest|Guild"))),
            .. Fill("Chests/QuestChest_{}", Records.QuestSettings!.AllQuests.Select(quest => quest.Difficulty)),
            .. Fill("UITextures/Quests/ui_quests_chest_{}", Records.QuestSettings.AllQuests.Select(quest => quest.Difficulty)),
            .. Fill("UITextures/Arena/Badges/ui_arenaBadge_{}", Arenas),
            .. Fill("UITextures/Arena/Background/ui_arenaBground_{}", Arenas),
            .. Fill("UITextures/Avatars/avatar_{}", Avatars.Append(AvatarUtils.BotAvatarId)),
            .. Fill("UITextures/Shop/ui_shop_gem_pack_{}", GemPacks),
            .. Fill("ArtPrefabs/Casting/SpellCast_{}", Names<CastingTemplateType>().Where(name => name != "Custom")),
            .. Fill("ArtPrefabs/Projectiles/Projectile_{}",
                InAllCode.Where(name => name.Text != "" && Regex.IsMatch(name.Before, @"Projectile(\(|Name = )$"))
                    .Select(name => name.Text)),
            .. Fill("UITextures/UpgradeItems/currencyItem_{}", Lower<UpgradeCurrencyClass>()
                .SelectMany(_ => Values<UpgradeCurrencyTier>(), (itemClass, tier) => $"{itemClass}_tier{(int)tier}")),
        ],
        Platform.Content.Exists);

    /// <summary>The limit leaves room for the title's moving layers. Only the ground of a battleground may be larger.</summary>
    [Fact]
    public void No_picture_is_larger_than_the_screen() => AssertAll(
        from file in Platform.Content.Files.ToList()
        where file.Extension is ".svg" or ".png" or ".jpg" && !file.IsBelow("Battlegrounds/")
        let picture = Platform.Content.Load<Texture>(file.Path)!
        select (file.Path, picture.Width, picture.Height),
        picture => picture is { Width: <= 1800, Height: <= 900 });

    [Fact]
    public void Every_sprite_is_in_an_atlas()
    {
        var sprites = Sprites;
        var textures = Platform.Content.Files.Where(file => !file.IsBelow("Atlases/")).Select(file => file.Name);
        var pictures = sprites.Concat(textures).ToHashSet();
        AssertAll(
            InContent.Where(mention => mention.Before.EndsWith("SpriteName", StringComparison.Ordinal)),
            mention => sprites.Contains(mention.Text));
        AssertAll(
            InClient.Where(mention => Regex.IsMatch(mention.Text, "^ui_|^icon-|_icon$")
                || mention.Text != "" && Regex.IsMatch(mention.Before, @"[sS]prite(Name)? =\s*$", RegexOptions.RightToLeft)),
            mention => pictures.Contains(mention.Text) || pictures.Contains(mention.Text + "0")
                || mention.IsPattern && pictures.Any(mention.ToRegex().IsMatch));
    }

    [Fact]
    public void Every_sprite_name_pattern_has_a_sprite_for_each_value() => AssertAll<string>(
        [
            .. Fill("ui_rankIcon_{}", Lower<CardRarity>()),
            .. Fill("ui_classIcon_{}", Lower<UpgradeCurrencyClass>()),
            .. Fill("ui_cardIcon_rarity{}", Names<CardRarity>()),
            .. Values<LevelUpDiffKey>().Select(stat => stat.SpriteName()).Where(name => name != ""),
            .. Fill("ui_replay_{}", Wizards),
            .. typeof(NumberedSprites).GetFields().Select(field => (NumberedSprites)field.GetValue(null)!)
                .SelectMany(series => Enumerable.Range(0, 100).Select(number => series[number])),
        ],
        Sprites.Contains);
}
