using System.Text.Json.Serialization;
using Gloamcraft.Protocol;
using FreeGiftSettings = Gloamcraft.Battle.FreeGiftSettings;
using GemPackSize = Gloamcraft.Battle.FreeGiftSettings.GemPackSize;

namespace Gloamcraft.Server;

/// <summary>The free gift that a player can claim at fixed intervals: copies of a card, gold or gems.</summary>
[StoredAs("FreeGifts")]
internal sealed class FreeGifts : Feature
{
    public override void Initialize(Player player) =>
        player.State.nextFreeGiftRestockTimestamp = player.Now + RulesFor(player).RemainingTimerOnUnlockSeconds * UnixTime.Second;

    public override void MakeVeteran(Player player) => player.State.nextFreeGiftRestockTimestamp = player.Now - UnixTime.Minute;

    private static FreeGiftSettings RulesFor(Player player) => player.Transaction.Mechanics.FreeGiftSettings ?? new();

    private static Reward Roll(Player player, FreeGiftSettings rules)
    {
        var random = player.Transaction.Random;
        if (player.Record<ClaimedGifts>().Count++ == 0)
            return Gems(rules, rules.RiggedFirstGiftPackSize);
        return random.Weighted<Func<Reward>>(
            (() => Copies(player, rules), rules.ProbabilityToGetCard),
            (() => Rewards.Gold((int)(player.Info.level * rules.GoldLevelModifier)), rules.ProbabilityToGetGold),
            (() => Gems(rules, random.Weighted(
                (GemPackSize.Small, rules.SmallGemPackProbability),
                (GemPackSize.Medium, rules.MediumGemPackProbability),
                (GemPackSize.Large, rules.LargeGemPackProbability))), rules.ProbabilityToGetGems))();
    }

    /// <summary>The fewer copies a rarity gives, the less often it is drawn.</summary>
    private static Reward Copies(Player player, FreeGiftSettings rules)
    {
        float CopiesPerLevel(CardRarity rarity) => rarity switch
        {
            CardRarity.Common => rules.NumberOfCardCopiesLevelModifierCommon,
            CardRarity.Rare => rules.NumberOfCardCopiesLevelModifierRare,
            CardRarity.Epic => rules.NumberOfCardCopiesLevelModifierEpic,
            _ => 0,
        };
        var cards = Cards.Obtainable(player.Transaction.Mechanics, player.Info.arenaLevel);
        var drawn = player.Transaction.Random.Weighted([.. cards.ConvertAll(card => (card, CopiesPerLevel(card.Rarity)))]);
        return Rewards.Cards(drawn.SpellType, Math.Max(1, (int)(player.Info.level * CopiesPerLevel(drawn.Rarity))));
    }

    private static Reward Gems(FreeGiftSettings rules, GemPackSize size) => Rewards.Gems(size switch
    {
        GemPackSize.Small => rules.SmallGemPackQuantity,
        GemPackSize.Medium => rules.MediumGemPackQuantity,
        _ => rules.LargeGemPackQuantity,
    });

    [StoredAs("FreeGifts.Claimed")]
    private sealed class ClaimedGifts
    {
        [JsonPropertyName("Gifts")] public int Count;
    }

    internal sealed class Claim()
        : PlayerOperation<ClaimFreeRewardRequest, ClaimFreeRewardResponse>(Handlers.ClaimFreeGift)
    {
        protected override ClaimFreeRewardResponse? Answer(ClaimFreeRewardRequest request, Player player, Transaction transaction)
        {
            var state = player.State;
            var rules = RulesFor(player);
            if (rules.NumStacked(state.nextFreeGiftRestockTimestamp, player.Now + UnixTime.ClockLeeway) == 0)
                return null;
            // Gifts that became due while the maximum was already waiting are lost.
            var oldestKept = player.Now - (rules.MaxStacked - 1) * rules.RestockInterval;
            state.nextFreeGiftRestockTimestamp = Math.Max(state.nextFreeGiftRestockTimestamp, oldestKept) + rules.RestockInterval;
            var answer = new ClaimFreeRewardResponse
            {
                status = SimpleStatus.Success,
                nextFreeGiftRestockTimestamp = state.nextFreeGiftRestockTimestamp,
            };
            answer.rewards.AddRange(player.Grant(Roll(player, rules)));
            return answer;
        }
    }
}
