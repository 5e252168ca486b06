using System.Linq;
using System.Text.RegularExpressions;
using Gloamcraft.Battle;

namespace Gloamcraft.Client.Tests;

/// <summary>The values that the code inserts into patterns of names.</summary>
internal static class Series
{
    public static IEnumerable<string> Wizards => Lower<WizardType>();

    /// <summary>All members except those for an undefined value.</summary>
    public static IEnumerable<T> Values<T>() where T : struct, Enum =>
        Enum.GetValues<T>().Where(value => !value.ToString().StartsWith("Undefined", StringComparison.Ordinal));

    public static IEnumerable<string> Names<T>() where T : struct, Enum => Values<T>().Select(value => value.ToString());

    public static IEnumerable<string> Lower<T>() where T : struct, Enum => Names<T>().Select(name => name.ToLowerInvariant());

    /// <summary>The chests that players can get, which are those with a record.</summary>
    public static IEnumerable<ChestType> Chests =>
        Values<ChestType>().Where(type => Platform.Content.Exists($"GameMechanics/Chests/{type}Settings"));

    public static SettingsProvider Records => SettingsProvider.DefaultProvider;

    public static IEnumerable<int> Arenas =>
        Records.ArenaSettings!.ArenaInfos.Append(Records.ArenaSettings.TeaserArena!).Select(arena => arena.ArenaLevel);

    public static IEnumerable<int> Avatars => Records.LevelSettings!.avatarUnlockOnLevel.SelectMany(unlock => unlock.AvatarIds);

    public static IEnumerable<string> GemPacks =>
        Regex.Matches(Platform.Content.Load<string>("Settings/Payments")!, @"""ImageId"": ""(\w+)""")
            .Select(id => id.Groups[1].Value);

    public static ShopSettings Shop => Records.GetSettings<ShopSettings>(nameof(ShopSettings))!;

    /// <summary>
    /// Returns the pattern's name for each value. It fails if the code no longer contains the pattern, because the test is then
    /// out of date.
    /// </summary>
    public static IEnumerable<string> Fill<T>(string pattern, IEnumerable<T> values)
    {
        var start = pattern[..pattern.IndexOf(Mention.Hole, StringComparison.Ordinal)];
        Assert.True(
            Mentions.InAllCode.Any(mention => mention.Text == pattern || start != "" && mention.Text.StartsWith(start)),
            $"No code builds '{pattern}'.");
        Assert.NotEmpty(values);
        return values.Select(value => pattern.Replace(Mention.Hole, value!.ToString()));
    }
}
