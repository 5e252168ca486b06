using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>
/// The player for whom prices and rewards are balanced: ten battles a day with six wins, three timed chests and two quests. He
/// buys nothing, donates spare cards to the guild, and buys every upgrade as soon as he can afford it. He does not take part in
/// live events.
/// </summary>
internal sealed class Regular(TestWorld world)
{
    private const int TutorialBattles = 6;

    public TestPlayer Player { get; } = world.Join("regular");

    /// <summary>Whether cards are upgraded as soon as this can be paid.</summary>
    public bool Upgrades { get; init; } = true;

    /// <summary>Settles one match. The second argument is the result that the regular player would have.</summary>
    public Action<Player, bool> Match { get; init; } = static (player, hasWon) => UnplayedBattle.Settle(player, hasWon);

    /// <summary>Creates a server with tutorials and computer players.</summary>
    public static TestWorld NewWorld(int seed) => new(options => options with
    {
        SkipsTutorials = false,
        HasComputerPlayers = true,
        Random = new Random(seed),
    });

    /// <summary>Plays the given number of tutorial battles.</summary>
    public void Learn(int battles = TutorialBattles)
    {
        for (var battle = 0; battle < battles; battle++)
        {
            Player.Ask<FinishTutorialBattleResponse>(MessageCodeZL.FINISH_TUTORIAL_BATTLE,
                new FinishTutorialBattleRequest { tutorialBattleFinished = battle, won = true });
            Player.State.chests.ForEach(Open);
            Upgrade();
        }
        world.Pass(TimeSpan.FromMinutes(20));
    }

    public void PlayFirstHour() => Visit("WWLWLWLW", quests: 3, hoursAway: 0);

    public void PlayDay()
    {
        Visit("WWLWLWL", quests: 2, hoursAway: 4);
        Visit("W", quests: 0, hoursAway: 8);
        Visit("LW", quests: 0, hoursAway: 12);
    }

    private void Visit(string results, int quests, int hoursAway)
    {
        foreach (var result in results)
            Player.Change(player => Match(player, result == 'W'));
        Player.Ask(Handlers.RegenQuests);
        for (var quest = 0; quest < quests; quest++)
            FinishQuest();
        Player.Ask<ClaimFreeRewardResponse>(MessageCodeZL.CLAIM_FREE_GIFT, new ClaimFreeRewardRequest());
        Player.Ask(Handlers.ClaimVictoryChest);
        TendChests();
        HelpGuild();
        Upgrade();
        world.Pass(TimeSpan.FromHours(hoursAway));
    }

    private void FinishQuest() => Player.Change(player =>
    {
        var book = new QuestBook(player);
        if (book.State.activeQuests is [var quest, ..])
            book.Claim(quest);
    });

    /// <summary>Joins a guild and donates cards as soon as the level allows it.</summary>
    private void HelpGuild() => Player.Change(player =>
    {
        var guild = Guild.Of(player.Transaction.Find(ComputerPlayers.Ids(player.Transaction)[0])!)!;
        if (Guild.Of(player) == null && !guild.Join(player))
            return;
        foreach (var request in guild.CardRequests)
        {
            while (CanSpare(player, request.spellType) && guild.Donate(player, request, player.Now))
            {
            }
        }
    });

    /// <summary>Whether the player has more copies than the card's next level needs.</summary>
    private static bool CanSpare(Player player, int spellType) =>
        player.Card(spellType) is { } card && new SpellDefinition(card) is var spell && spell.Count > spell.NextBigUpgrade.Cards;

    private void TendChests()
    {
        Player.State.chests.FindAll(chest => chest.openingAt > 0 && chest.openingAt <= world.Now).ForEach(Open);
        if (Player.State.chests.Find(chest => chest.state == ChestInfo.ChestState.ClosedChest) is { } next)
        {
            Player.Ask<StartOpeningChestResponse>(
                MessageCodeZL.START_OPENING_CHEST, new StartOpeningChestRequest { slot = next.slot, chestType = next.type });
        }
    }

    private void Open(ChestInfo chest) => Assert.NotEmpty(Player.Ask<OpenChestResponse>(
        MessageCodeZL.OPEN_CHEST, new OpenChestRequest { chestType = chest.type, slot = chest.slot }).rewards);

    private void Upgrade()
    {
        while (Upgrades && Player.Read(UpgradesByPrice).Exists(IsGranted))
        {
        }

        bool IsGranted(UpgradeCardRequest request) =>
            Player.Ask<UpgradeCardResponse>(MessageCodeZL.UPGRADE_CARD, request).status == SimpleStatus.Success;
    }

    private static List<UpgradeCardRequest> UpgradesByPrice(Player player) =>
        [.. CardsOf(player).Where(card => card.HaveEnoughCards).OrderBy(card => card.GoldUpgradeCost).Select(RequestFor)];

    private static UpgradeCardRequest RequestFor(SpellDefinition card)
    {
        var request = new UpgradeCardRequest
        {
            spell = (int)card.SpellType,
            currency = CurrencyType.Soft,
            expectedPrice = card.GoldUpgradeCost,
        };
        request.expectedUpgradeCurrencies.AddRange(card.UpgradeCurrencyCost);
        return request;
    }

    private static IEnumerable<SpellDefinition> CardsOf(Player player) =>
        player.State.cards.Select(card => new SpellDefinition(card));
}
