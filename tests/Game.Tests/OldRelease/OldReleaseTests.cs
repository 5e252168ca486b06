using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;
using Gloamcraft.Client;
using Gloamcraft.Server;
using Microsoft.Data.Sqlite;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// Uses the data folder of a player of the first release. If a test fails after something was renamed, the name in the code is
/// still stored: give it the old name by <see cref="StoredAsAttribute"/> or [JsonPropertyName]. Never replace the folder, and add
/// one for each release that stores more.
/// </summary>
public sealed class OldReleaseTests : IDisposable
{
    /// <summary>Computed values that the first release stored and never read.</summary>
    private static readonly string[] Dropped = ["GoldReward", "GemReward", "IsForRealMoney"];

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("gloamcraft");

    public OldReleaseTests() => ZipFile.ExtractToDirectory(
        Path.Combine(Repository.Root, "tests/Game.Tests/OldRelease/first-release.zip"), folder.FullName);

    public void Dispose() => folder.Delete(true);

    [Fact]
    public void Every_stored_value_can_be_read_and_stored_again()
    {
        var classes = typeof(GameServer).Assembly.GetTypes().Where(type => type.IsDefined(typeof(StoredAsAttribute)))
            .ToDictionary(StoredRecord.NameOf);
        var players = Query("SELECT '', records FROM players").SelectMany(row => JsonNode.Parse(row.Value)!.AsObject())
            .Select(record => (Name: record.Key, Stored: record.Value!));
        var world = Query("SELECT kind, value FROM records").Select(row => (row.Name, Stored: JsonNode.Parse(row.Value)!));
        var records = players.Concat(world).ToList();

        Assert.Empty(records.SelectMany(record => classes.TryGetValue(record.Name, out var type)
            ? Lost(record.Stored, StoredAgain(record.Stored, type), record.Name)
            : [record.Name]).Distinct());
        // A feature that is not found by its name would create its tables again, and reset its part of each player.
        var features = Query("SELECT feature, '' FROM migrations").Select(row => row.Name).Concat(
            records.Where(record => record.Name == "Features.Welcomed")
                .SelectMany(record => record.Stored["By"]!.AsArray()).Select(name => (string)name!));
        Assert.All(
            features.Distinct(), name => Assert.True(classes.GetValueOrDefault(name)?.IsSubclassOf(typeof(Feature)), name));
    }

    [Fact]
    public void Player_logs_in_and_has_everything_as_before()
    {
        var data = folder.FullName;
        var expected = """
            Ilse, avatar 16, rating 1761, VIP: True
            144242 gold, 3373 gems
            wizard: Illusionist
            guild: Ember Court, ClanRegular, 6 donations
            quests: 109 DealXDamageWithSpell 3142/4000 Seen:True, 114 DealXDamageToUnit 20000/20000 Seen:True
            bought card offers: 14, 15, 16, 17, 18
            special offers: 8
            chests: GoldChest ClosedChest, SilverChest ClosedChest, SilverChest ReadyChest
            battles: 8e443bf88ee745d08d29cd3114a9a6ea, d42a5e3232e64ab5b24a912f02285fa1, 29b4681cf8d14f5eadabcf8207e85329
            circle: Ada, lantern light
            friends: Aster (bot), Birch (bot), Clover (bot), Dunstan (bot), Yvaine (bot), Zephyr (bot)
            live event: True, 4 lost
            """;
        Assert.Equal(expected.ReplaceLineEndings("\n"), FreshProgram.Run(() =>
        {
            using var play = Play.Start(new PlayOptions { Pictures = false, DataFolder = data }).Wait("MainMenu");
            return string.Join('\n', Belongings(play));
        }));
    }

    private static JsonNode? StoredAgain(JsonNode stored, Type type)
    {
        var read = typeof(StoredRecord).GetMethod(nameof(StoredRecord.Read), [typeof(string)])!.MakeGenericMethod(type);
        return JsonNode.Parse(StoredRecord.Write(
            read.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [stored.ToJsonString()], null)!));
    }

    /// <summary>Returns the paths of values that are missing or different. Names of enum values become numbers.</summary>
    private static IEnumerable<string> Lost(JsonNode? before, JsonNode? after, string path) => (before, after) switch
    {
        (JsonObject old, JsonObject now) => old.Where(field => !Dropped.Contains(field.Key)).SelectMany(field =>
            now.ContainsKey(field.Key)
                ? Lost(field.Value, now[field.Key], $"{path}.{field.Key}")
                : [$"{path}.{field.Key}"]),
        (JsonArray old, JsonArray now) when old.Count == now.Count =>
            old.Zip(now).SelectMany(item => Lost(item.First, item.Second, path + "[]")),
        _ => JsonNode.DeepEquals(before, after) || before?.GetValueKind() == JsonValueKind.String
            && after?.GetValueKind() == JsonValueKind.Number ? [] : [path],
    };

    private List<(string Name, string Value)> Query(string query)
    {
        using var connection = new SqliteConnection($"Data Source={folder}/server.db;Pooling=false");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = query;
        using var reader = command.ExecuteReader();
        var rows = new List<(string, string)>();
        while (reader.Read())
            rows.Add((reader.GetString(0), reader.GetString(1)));
        return rows;
    }

    private static IEnumerable<string> Belongings(Play play)
    {
        play.Settle().InGuildChat();
        var info = UserModel.Instance.UserInfo;
        var wallet = WalletModel.Instance;
        var member = GuildsModel.Instance.MyMemberInfo!;
        yield return $"{info.UserName}, avatar {info.AvatarId}, rating {info.Rating}, VIP: {info.IsVip}";
        yield return $"{wallet.SoftCurrency.Amount} gold, {wallet.HardCurrency.Amount} gems";
        yield return $"wizard: {WizardModel.Instance.ActiveWizardType}";
        yield return $"guild: {GuildsModel.Instance.MyGuild!.Name}, {member.role}, {member.cardsDonated} donations";
        yield return List("quests", QuestModel.Instance.ActiveQuests);
        yield return List("bought card offers",
            ShopModel.Instance.SpellOfferInfos.Where(offer => offer.bought).Select(offer => offer.offerId));
        yield return List("special offers", ShopOffersModel.Instance.GetOffers().Select(offer => offer.DealId));
        yield return List("chests", ChestModel.Instance.BattleChestsInStock.OfType<Protocol.ChestInfo>()
            .Select(chest => $"{chest.type} {chest.state}"));
        yield return List("battles", UserModel.Instance.BattleHistory.Select(battle => battle.battleId));
        var circle = (ICircle)Platform.Services.SocialNetwork!;
        yield return $"circle: {circle.Name}, {circle.Word}";
        yield return List("friends", FriendsModel.Instance.UserFriends.Select(friend => friend.UserName).Order());
        yield return $"live event: {LiveEventModel.Instance.IsActive}, {LiveEventModel.Instance.CurrentFails} lost";
    }

    private static string List<T>(string name, IEnumerable<T> items) => $"{name}: {string.Join(", ", items)}";
}
