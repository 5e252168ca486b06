using System.IO;
using System.Linq;
using System.Text.Json.Serialization;
using Gloamcraft.Protocol;
using Microsoft.Data.Sqlite;

namespace Gloamcraft.Server.Tests;

public sealed class TransactionTests : IDisposable
{
    private readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [StoredAs("Notes")]
    private sealed class Notes
    {
        [JsonPropertyName("Count")] public int Count;
        [JsonPropertyName("Chest")] public ChestInfo? Chest;
        [JsonPropertyName("Rewards")] public List<Reward> Rewards = [];
        [JsonPropertyName("Types")] public Dictionary<long, ChestType> Types = [];
    }

    [StoredAs("Garden")]
    private sealed class Garden : Feature
    {
        public List<string> Steps { get; init; } = ["CREATE TABLE beds (number INTEGER)"];

        public override string[] Migrations => [.. Steps];

        public override void Initialize(Player player) => player.Record<Notes>().Count += 100;

        public override long CatchUp(Player player)
        {
            player.Record<Notes>().Chest = new ChestInfo { openingAt = player.Now };
            return player.Now + 1;
        }

        public override void Tick(Transaction transaction) =>
            transaction.Records.Single<Notes>().Chest = new() { openingAt = transaction.Now };
    }

    [Theory]
    [InlineData("succeeds")]
    [InlineData("refuses")]
    [InlineData("throws")]
    [InlineData("cannot pay")]
    public void Transaction_changes_all_of_its_players_or_none(string ending)
    {
        var ann = world.Join("ann");
        var ben = world.Join("ben");
        ben.Client.TakePushes();
        var wasFollowed = false;
        var error = Record.Exception(() => ann.Change(player =>
        {
            var transaction = player.Transaction;
            var other = transaction.Find(ben.Id)!;
            player.PayGold(30);
            other.Grant(Rewards.Gold(30));
            other.Push(Handlers.QuestStateUpdate, new QuestState());
            player.Record<Notes>().Rewards.Add(Rewards.Gems(3));
            transaction.Records.Put("key", new Notes { Types = { [5] = ChestType.GoldChest } });
            transaction.Server.Accounts.SetLanguage(player.Id, "de");
            transaction.Afterwards(() => wasFollowed = true);
            _ = ending switch
            {
                "refuses" => transaction.Refuse(new SimpleResponse()) == null,
                "throws" => throw new InvalidDataException(),
                "cannot pay" => other.PayGems(51),
                _ => true,
            };
        }));
        var happened = ending == "succeeds";
        Assert.Equal((ending == "throws", happened), (error != null, wasFollowed));
        Assert.Equal(happened ? [MessageCodeZL.WALLET_BROADCAST, Handlers.QuestStateUpdate.Code] : [],
            ben.Client.TakePushes().Select(push => push.HandlerCode));

        world.Restart();
        Assert.Equal(happened ? (70, 130) : (100, 100), (ann.Wallet.softCurrency, ben.Wallet.softCurrency));
        Assert.Equal(happened ? [3] : [],
            ann.Read(player => player.Record<Notes>().Rewards.Select(reward => reward.currencies!.hardCurrency)));
        Assert.Equal(happened ? [ChestType.GoldChest] : [],
            ann.Read(player => player.Transaction.Records.All<Notes>().Select(notes => notes.Types[5])));
        Assert.Equal(happened ? "de" : "en", world.Server.Accounts.Find(ann.Id)!.Language);
    }

    [Fact]
    public void Full_disk_is_reported_and_the_transaction_is_rolled_back()
    {
        var refusals = 0;
        world.Restart(options => options with { NotSaved = () => refusals++ });
        var ann = world.Join("ann");
        // Simulates a full disk: the file cannot grow.
        world.Server.Database.Execute("PRAGMA max_page_count = 1");
        void Fill() => ann.Change(player =>
        {
            player.PayGold(30);
            for (var i = 0; i < 100; i++)
                player.Transaction.Records.Put($"{i}", new Notes { Types = { [5] = ChestType.GoldChest } });
        });
        Assert.Contains("is full", Assert.ThrowsAny<IOException>(Fill).Message);
        Assert.Equal((1, 100), (refusals, ann.Wallet.softCurrency));

        // The game's log explains the first failure. All others have the same reason.
        for (var i = 0; i < 10; i++)
            world.Server.Guard("a change", Fill);
        Assert.Single(world.Log, line => line.Contains("   at "));
        Assert.Single(world.Log, line => line.StartsWith("Changes cannot be saved. The disk of", StringComparison.Ordinal));
        world.Log.Clear();
    }

    [Fact]
    public void Name_that_could_not_be_saved_is_not_stored_by_the_next_save()
    {
        var ann = world.Join("ann");
        world.Server.Database.Execute("CREATE TRIGGER full BEFORE UPDATE ON players BEGIN SELECT RAISE(ABORT, 'disk full'); END");
        var answer =
            ann.Ask<ChangeUsernameResponse>(MessageCodeZL.CHANGE_USERNAME, new ChangeUsernameRequest { username = "Annabel" });
        Assert.NotEqual(ChangeUsernameResponse.Status.UsernameOk, answer.status);
        world.Server.Database.Execute("DROP TRIGGER full");
        world.Log.Clear();
        ann.Ask<SimpleResponse>(MessageCodeZL.CHANGE_AVATAR, new ChangeAvatarRequest { avatarId = 2 });
        Assert.Equal(("ann", 2), (ann.State.userInfo!.name, ann.State.userInfo.avatarId));
    }

    [Fact]
    public void Player_cannot_be_used_after_the_transaction() =>
        Assert.Throws<InvalidOperationException>(() => world.Join("ann").Read(player => player).Wallet);

    [Fact]
    public void Added_feature_migrates_once_initialises_existing_players_once_and_follows_the_clock()
    {
        world.Join("ann");
        world.Restart(options => options with { FurtherFeatures = [new Garden()] });
        world.Join("ann");
        var grown = new Garden();
        grown.Steps.Add("INSERT INTO beds VALUES (7)");
        world.Restart(options => options with { FurtherFeatures = [grown] });
        world.Restart();
        var ann = world.Join("ann");
        Assert.Equal([7], world.Server.Database.Read("SELECT * FROM beds", row => row.GetInt32(0)));

        world.Time.Advance(TimeSpan.FromDays(3));
        Assert.Equal(
            world.Now, ann.Ask<GetServerTimeResponse>(HandlerCode.GET_SERVER_TIME, new GetServerTimeRequest()).serverTime);
        Assert.Equal(
            (100, world.Now), ann.Read(player => (player.Record<Notes>().Count, player.Record<Notes>().Chest!.openingAt)));
        Assert.Equal(world.Now, ann.Read(player => player.Transaction.Records.Single<Notes>().Chest!.openingAt));
        Assert.Contains("newer version", Assert.Throws<IOException>(
            () => world.Restart(options => options with { FurtherFeatures = [new Garden()] })).Message);
    }

    [Fact]
    public void Database_from_before_the_migrations_keeps_its_players()
    {
        var ann = world.Join("ann");
        ann.Change(player => player.Grant(Rewards.Gold(677)));
        string current = world.CopyFiles(), old = current + ".old";
        using (var file = new SqliteConnection($"Data Source={old};Pooling=false"))
        {
            file.Open();
            using var command = file.CreateCommand();
            command.CommandText = $"""
                {world.Server.Accounts.Migrations[0]} {new Players().Migrations[0]} ATTACH '{current}' AS new;
                INSERT INTO accounts SELECT id, registered, language, banned FROM new.accounts;
                INSERT INTO identities SELECT * FROM new.identities;
                INSERT INTO players SELECT id, name, rating, state, wallet FROM new.players;
                """;
            command.ExecuteNonQuery();
        }
        using var later = new TestWorld(options => options with { DataFile = old });
        var again = later.Join("ann");
        Assert.Equal((ann.Id, 777, ann.Login.cards.Count), (again.Id, again.Wallet.softCurrency, again.Login.cards.Count));
    }

    [Theory]
    [InlineData(4, 4, 4, 2, true)]
    [InlineData(4, 3, 0, 0, true)]
    [InlineData(4, 2, 0, 0, false)]
    [InlineData(4, 4, 4, 3, false)]
    [InlineData(5, 0, 0, 0, false)]
    public void Deck_limits_copies_and_shows_the_card_levels_of_the_collection(
        int first, int second, int third, int fourth, bool isValid)
    {
        var ann = world.Join("ann");
        var commons = Cards.Obtainable(TestWorld.Mechanics).Where(card => card.Rarity == CardRarity.Common).Take(4).ToList();
        ann.Change(player => player.Grant(commons.Select(card => Rewards.Cards(card.SpellType, 1))));
        var request = new SaveDeckRequest { wizard = WizardType.Paladin };
        request.spells.AddRange(commons.Zip(
            [first, second, third, fourth], (card, copies) => Enumerable.Repeat((int)card.SpellType, copies)).SelectMany(x => x));
        Assert.Equal(isValid, ann.Ask<SimpleResponse>(MessageCodeZL.SAVE_DECK, request).status == SimpleStatus.Success);
        ann.Change(player => player.State.cards.ForEach(card => card.level = 2));
        var deck = world.Join("ann").Login.wizards.Single(wizard => wizard.wizardType == WizardType.Paladin).cards;
        Assert.Equal(isValid, deck.Select(card => card.spellType).SequenceEqual(request.spells));
        Assert.All(deck, card => Assert.Equal(2, card.level));
    }

    [Fact]
    public void Veteran_account_owns_every_card()
    {
        world.Restart(options => options with { MakesVeterans = true });
        var veteran = world.Join("old").Login;
        Assert.Equal(Cards.Obtainable(TestWorld.Mechanics).Count, veteran.cards.Count);
        Assert.Equal(
            veteran.userInfo!.level, TestWorld.Mechanics.LevelSettings!.ConvertExperienceToLevel(veteran.userInfo.experience));
    }
}
