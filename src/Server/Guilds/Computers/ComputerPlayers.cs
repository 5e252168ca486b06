using System.Linq;
using System.Text.Json.Serialization;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Creates computer players, so that a single player finds others. They are ordinary players whose accounts nobody can log in to,
/// and most of them are in guilds of their own. They are created once for each database. <see cref="ComputerPlayerRoutine"/> lets
/// them act.
/// </summary>
[StoredAs("ComputerPlayers")]
internal sealed class ComputerPlayers : Feature, IListener<AccountDeleted>
{
    private const int CoLeadersOfAGuild = 2;
    private const int LowestLevel = 5;

    /// <summary>A person reaches this rating after about four months.</summary>
    private const int HighestRating = 7200;

    /// <summary>A player's level is about this factor times the square root of the rating.</summary>
    private const double LevelsForRootOfRating = 0.12;

    /// <summary>The rating that a player who wins three of five battles gains for each win, after the losses.</summary>
    private const int RatingForAWin = 10;

    /// <summary>A player has one point in the guild's last chest for this much rating.</summary>
    private const int RatingForAChestPoint = 330;

    /// <summary>How many levels a player's cards are behind the player's own level.</summary>
    private const int LagOfCards = 3;

    /// <summary>
    /// Distributes the ranks over the guilds, so that each gets strong and weak players. It must not share a divisor with the
    /// number of players.
    /// </summary>
    private const int RankStride = 23;

    private static readonly string[] Names =
    [
        "Alder", "Briony", "Corvin", "Dagny", "Elowen", "Fenwick", "Greta", "Hazel", "Isolde", "Jasper", "Kestrel", "Linnet",
        "Marlow", "Nettle", "Oswin", "Pippa", "Quill", "Rowan", "Sorrel", "Tansy", "Ulric", "Vesper", "Wren", "Yarrow",
        "Zinnia", "Ansel", "Bramble", "Cinder", "Dorrit", "Ember", "Fable", "Garrick", "Heather", "Ivo", "Juniper", "Kipp",
        "Lark", "Mabel", "Norrin", "Odile", "Perrin", "Quince", "Rue", "Sable", "Thistle", "Una", "Violet", "Wystan",
        "Yvaine", "Zephyr", "Aster", "Birch", "Clover", "Dunstan", "Edda", "Flint", "Gorse", "Hollis", "Ines", "Jory",
    ];

    private static readonly Plan[] Guilds =
    [
        new("Lantern Keepers", "We keep a light burning for every wanderer.", "Computer players, kind but silent.",
            3, ClanType.PublicClan, GuildProfile.International, Members: 12, Generosity: 45),
        new("Mossy Hollow", "Tea, toadstools and a card to spare.", "Computer players, who give a lot and say nothing.",
            43, ClanType.PublicClan, "IE", Members: 17, Generosity: 80),
        new("Ember Court", "Bring your own fire.", "Computer players, who would rather fight than chat.",
            21, ClanType.PublicClan, "NO", Members: 8, Generosity: 20),
        new("Midnight Circle", "Knock, and we shall open.", "Computer players, as quiet as the night.",
            39, ClanType.PrivateClan, GuildProfile.International, Members: 11, Generosity: 55),
    ];

    /// <summary>New players need the tables and records of most other features.</summary>
    public override int Order => 100;

    public static IReadOnlyList<long> Ids(Transaction transaction) => transaction.Records.Find<PlayerIds>("")?.Ids ?? [];

    public static bool IsOne(Transaction transaction, long playerId) => Ids(transaction).Contains(playerId);

    /// <summary>
    /// The computer players of a guild. They count as online there, because they accept friendly battles at any time.
    /// </summary>
    public static IEnumerable<Player> In(Transaction transaction, string guildTag) =>
        Guild.Find(transaction, guildTag)?.Members.Select(member => member.userId).Intersect(Ids(transaction))
            .Select(id => transaction.Find(id)!) ?? [];

    /// <summary>Computer players in a circle of friends are always available.</summary>
    public static AvailabilityStatus AvailabilityOf(Transaction transaction, long player) =>
        IsOne(transaction, player) && transaction.Feature<Circle>().Members.Playing(player) != null
            ? AvailabilityStatus.Available
            : transaction.Server.World.AvailabilityOf(player);

    public override void Start(Transaction transaction)
    {
        if (!Server.Options.HasComputerPlayers)
            return;
        if (Ids(transaction).Count > 0)
        {
            RenewMottos(transaction);
            return;
        }
        var players = Names.Select((name, index) => Create(transaction, name, index * RankStride % Names.Length)).ToList();
        transaction.Records.Single<PlayerIds>().Ids.AddRange(players.Select(player => player.Id));
        var placed = 0;
        foreach (var plan in Guilds)
        {
            var members = players.GetRange(placed, plan.Members);
            placed += plan.Members;
            var level = Guild.RulesOf(transaction).LevelToUnlockGuilds;
            var profile = new GuildProfile(plan.Name, plan.Motto, plan.Emblem, plan.Type, level, plan.Country);
            var guild = CreateGuild(profile, members);
            members.ForEach(member => AddPastStatistics(guild, member, plan.Generosity));
        }
    }

    /// <summary>The operator can delete computer players, too.</summary>
    public void Handle(AccountDeleted deleted)
    {
        var transaction = deleted.Player.Transaction;
        if (IsOne(transaction, deleted.Player.Id))
            transaction.Records.Single<PlayerIds>().Ids.Remove(deleted.Player.Id);
    }

    /// <summary>
    /// Replaces the descriptions that an older version has stored. Clients can translate only the current ones.
    /// </summary>
    private static void RenewMottos(Transaction transaction)
    {
        foreach (var guild in Guild.AllForReading(transaction))
        {
            if (Array.Find(Guilds, plan => plan.FormerMotto == guild.Info.description) is { } plan)
                Guild.Find(transaction, guild.Tag)!.Info.description = plan.Motto;
        }
    }

    private static Player Create(Transaction transaction, string name, int rank)
    {
        var mechanics = transaction.Mechanics;
        var account = transaction.Server.Accounts.Register("", transaction.Now);
        var player = transaction.CreatePlayer(account.Id, ComputerNames.Marked(name));
        var info = player.Info;
        // Most players have a low rating, and few a high one.
        info.rating = info.userStats!.highestRating = HighestRating * rank * rank / ((Names.Length - 1) * (Names.Length - 1));
        info.userStats.battlesWon = info.rating / RatingForAWin;
        info.userStats.totalBattlesPlayed = info.userStats.battlesWon * 5 / 3;
        info.arenaLevel = mechanics.ArenaSettings!.GetLevel(info.rating);
        info.level = LowestLevel + (int)(LevelsForRootOfRating * Math.Sqrt(info.rating));
        info.experience = mechanics.LevelSettings!.ExperienceNeededForLevelUp(info.level - 1);
        var avatars = mechanics.LevelSettings.UnlockedAvatars(info.level);
        info.avatarId = avatars[rank % avatars.Count];
        var practice = mechanics.GetSettings<PracticeSettings>(nameof(PracticeSettings))!;
        var opponent = practice.practiceOpponents[rank % practice.practiceOpponents.Count];
        Equip(player, opponent.Build(info.level - LagOfCards, info.experience).wizard!);
        return player;
    }

    private static void Equip(Player player, UserWizardInfo deck)
    {
        foreach (var card in deck.cards)
        {
            player.Grant(Rewards.Cards((SpellType)card.spellType, 1));
            player.Card(card.spellType)!.level = Math.Max(0, card.level);
        }
        player.Info.activeWizard!.cards.Clear();
        player.Info.activeWizard.cards.AddRange(deck.cards);
    }

    private static Guild CreateGuild(GuildProfile profile, List<Player> members)
    {
        var leader = members[0];
        var guild = Guild.Found(leader, profile with { Type = ClanType.PublicClan })!;
        foreach (var member in members[1..])
            guild.Join(member);
        foreach (var member in members.Skip(1).Take(CoLeadersOfAGuild))
            guild.ChangeRole(leader, member.Id, ClanRole.ClanColeader);
        guild.Edit(leader, profile);
        FillLastChest(guild, members);
        // Delete the messages about members joining, so that new members don't have to scroll through them.
        leader.Transaction.Server.Chat.Forget(leader.Transaction, guild.Tag);
        guild.Announce(ChatMessageType.ClanCreatedMessage, new ClanCreatedMessageParams { founderId = leader.Id });
        return guild;
    }

    /// <summary>Fills last week's chest. Players who join later cannot claim it.</summary>
    private static void FillLastChest(Guild guild, List<Player> members)
    {
        var chest = guild.Chest;
        chest.teaseTime -= UnixTime.Week;
        chest.startTime -= UnixTime.Week;
        chest.endTime -= UnixTime.Week;
        guild.AddChestPoints(
            members.SelectMany(member => Enumerable.Repeat(member.Id, member.Info.rating / RatingForAChestPoint)));
        guild.BeginNextChestIfDue();
    }

    /// <summary>
    /// Gives the member the donations and battles of a long membership. The guild's totals are the sums of its members'.
    /// </summary>
    private static void AddPastStatistics(Guild guild, Player member, int generosity)
    {
        var stats = member.Info.userStats!;
        stats.donatedCards = guild.MemberWith(member.Id)!.cardsDonated = stats.totalBattlesPlayed * generosity / 100;
        guild.Info.cardsDonated += stats.donatedCards;
        guild.Info.battlesPlayed += stats.totalBattlesPlayed;
    }

    /// <param name="Generosity">How many cards a member donates in the time of a hundred battles.</param>
    private sealed record Plan(
        string Name, string Saying, string Nature, int Emblem, ClanType Type, string Country, int Members, int Generosity)
    {
        public string Motto => $"{Saying} {Nature}";

        /// <summary>The description that an older version gave the guild.</summary>
        public string FormerMotto => $"{Saying} Computer players, who fight and give cards, but never chat.";
    }

    [StoredAs("ComputerPlayers.Roll")]
    private sealed class PlayerIds
    {
        [JsonPropertyName("Ids")] public List<long> Ids = [];
    }
}
