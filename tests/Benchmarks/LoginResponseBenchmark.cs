using System.Linq;
using BenchmarkDotNet.Attributes;
using Gloamcraft.Protocol;
using Google.Protobuf;

namespace Gloamcraft.Benchmarks;

/// <summary>Compares this codec with the standard implementation, for the largest message at login.</summary>
[InProcess]
[MemoryDiagnoser]
[GroupBenchmarksBy(BenchmarkDotNet.Configs.BenchmarkLogicalGroupRule.ByCategory)]
[CategoriesColumn]
public class LoginResponseBenchmark
{
    private readonly Serializer codec = new();
    private readonly byte[] bytes;
    private readonly WizardLoginResponse ours;
    private readonly Peer.WizardLoginResponse theirs;

    public LoginResponseBenchmark()
    {
        ours = Player();
        bytes = codec.Serialize(ours);
        theirs = Peer.WizardLoginResponse.Parser.ParseFrom(bytes);
    }

    [Benchmark(Baseline = true), BenchmarkCategory("Decode")]
    public object DecodeStandard() => Peer.WizardLoginResponse.Parser.ParseFrom(bytes);

    [Benchmark, BenchmarkCategory("Decode")]
    public object Decode() => codec.Deserialize<WizardLoginResponse>(bytes);

    [Benchmark(Baseline = true), BenchmarkCategory("Encode")]
    public byte[] EncodeStandard() => theirs.ToByteArray();

    [Benchmark, BenchmarkCategory("Encode")]
    public byte[] Encode() => codec.Serialize(ours);

    /// <summary>
    /// Returns a player with 80 cards, 9 wizards, chests, quests, a battle history and an invitation to a guild.
    /// </summary>
    private static WizardLoginResponse Player()
    {
        const long Now = 1_760_000_000_000;
        var answer = new WizardLoginResponse
        {
            status = WizardLoginResponse.LoginStatus.LoginSuccess,
            secret = 0x1234_5678_9ABC_DEF0,
            minimalVersion = 57,
            gameMechanicsVersion = 1204,
            nextFreeGiftRestockTimestamp = Now,
            victoryChestCooldownEndTime = Now + 3_600_000,
            victoryChestPoints = 7,
            userInfo = User(1),
            vipInfo = new() { isActive = true, expiresAt = Now, memberSince = Now, goldSurplus = 120, xpSurplus = 40 },
            tutorialsProgress = new() { numCompletedBattles = 6, nonCompletedSteps = { 24, 31, 40 } },
            questState = new() { nextRegenTimestamp = Now, nextRerollTimestamp = Now, time = Now },
            shop = new()
            {
                spell = new() { expireTimestamp = Now, hasNewOffers = true },
                chest = new() { abGroup = 1 },
                vip = new()
                {
                    offers =
                    {
                        new() { id = 1, priceGems = 500, durationDays = 7 },
                        new() { id = 2, priceGems = 1500, durationDays = 30 },
                    },
                },
            },
        };
        for (var i = 1; i <= 80; i++)
        {
            answer.cards.Add(
                new() { spellType = i * 7, level = i % 12 + 1, count = i * 3, subLevel = i % 4, isNew = i % 9 == 0 });
        }

        WizardType[] wizards = [.. Enum.GetValues<WizardType>().Where(w => w != WizardType.UndefinedWizard)];
        foreach (var wizard in wizards)
            answer.wizards.Add(Wizard(wizard));
        for (var i = 0; i < 4; i++)
        {
            answer.chests.Add(
                new()
                {
                    slot = i,
                    type = ChestType.GoldChest,
                    level = 8,
                    state = ChestInfo.ChestState.ClosedChest,
                    cardCount = 24,
                    minGold = 90,
                    maxGold = 130,
                });
            answer.questState.activeQuests.Add(new() { questId = 100 + i, progress = i, slot = i, seen = true });
            answer.shop.spell.offers.Add(
                new() { offerId = i, spellType = 40 + i, spellCount = 10, slot = i, prices = new() { softCurrency = 200 } });
            answer.shop.chest.offers.Add(
                new() { chestInfo = new() { type = ChestType.HugeChest, level = 8 }, prices = new() { hardCurrency = 450 } });
        }
        answer.clanInvites.Add(new()
        {
            timestamp = Now,
            inviter = User(2),
            clan = new()
            {
                tag = "QX7P2",
                name = "Night Owls",
                description = "We play every evening.",
                badgeId = 12,
                membersCount = 43,
                countryCode = "DE",
            },
        });
        for (var i = 0; i < 4; i++)
        {
            answer.battleHistory.Add(new()
            {
                battleId = "2f1c6c1e-5a0e-4b39-9a5e-0d6f1a3b7c9" + i,
                winner = CreepOwner.LeftPlayer,
                battleEndTime = Now,
                leftPlayer = new() { userInfo = User(1), wizard = Wizard(WizardType.Paladin), gameMechanicsVersion = 1204 },
                rightPlayer = new() { userInfo = User(3 + i), wizard = Wizard(WizardType.Dracula), gameMechanicsVersion = 1204 },
            });
        }
        return answer;
    }

    private static Gloamcraft.Protocol.UserInfo User(int id) => new()
    {
        userId = 8_123_456_000 + id,
        name = "Player " + id,
        rating = 2400 + id,
        experience = 15_000,
        level = 11,
        avatarId = 5,
        clanTag = "QX7P2",
        clanName = "Night Owls",
        clanBadgeId = 12,
        arenaLevel = 7,
        cardsObtained = 74,
        lastWinTimestamp = 1_760_000_000_000,
        userStats = new() { highestRating = 2600, donatedCards = 812, battlesWon = 930, totalBattlesPlayed = 1800 },
    };

    private static UserWizardInfo Wizard(WizardType type)
    {
        var wizard = new UserWizardInfo { wizardType = type };
        for (var i = 1; i <= 8; i++)
            wizard.cards.Add(new() { spellType = i * 7, level = 9, count = 12 });
        return wizard;
    }
}
