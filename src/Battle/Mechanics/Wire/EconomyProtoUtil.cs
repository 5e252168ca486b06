/*
 * Maps the records for gold prices, free gifts and VIP bonuses field by field to their messages.
 * Each public method reads only its argument and builds a new message, so they can be called in
 * any order. Offer and Pack create the nested entries. Values keep the scale of the record, and
 * nothing is checked or rounded on the way.
 */
using System.Linq;
using Gloamcraft.Protocol;
using GemPack = Gloamcraft.Protocol.FreeGiftSettings.GemPack;

namespace Gloamcraft.Battle;

/// <summary>Converts prices, gifts and VIP settings into protocol messages.</summary>
public static class EconomyProtoUtil
{
    /// <summary>The tutorial step under which the server stores that the player has found the gems in the credits.</summary>
    private const int CreditsEasterEggTutorialStep = 24;

    /// <summary>
    /// The offers keep the order of GoldPackageses. The list must not be null, since Select would
    /// throw; an empty one gives a message without offers.
    /// </summary>
    public static Protocol.EconomySettings ToProto(this EconomySettings economy) => new()
    {
        goldToGemsBase = economy.GoldToGemsBase,
        goldToGemsMultiplier = economy.GoldToGemsMultiplier,
        goldOffers = { economy.GoldPackageses.Select(Offer) },
    };

    /// <summary>
    /// Only the number of gems comes from the record. The step is fixed in code, so changing it
    /// affects which stored progress counts as having found the gems.
    /// </summary>
    public static EasterEggSettings ToEasterEggProto(this EconomySettings economy) =>
        new() { creditsEasterEggTutorialStep = CreditsEasterEggTutorialStep, gemsForCreditsEasterEgg = economy.CreditsGemReward };

    /// <summary>
    /// The cast of RiggedFirstGiftPackSize carries over the bare number and accepts undefined ones,
    /// so the record must use the numbering of GemPack.Size. All three packs are added in the order
    /// small, medium, large, even if a probability or quantity is 0.
    /// </summary>
    public static Protocol.FreeGiftSettings ToProto(this FreeGiftSettings gift) => new()
    {
        probabilityOfGettingCard = gift.ProbabilityToGetCard,
        probabilityOfGettingGold = gift.ProbabilityToGetGold,
        probabiltyOfGettingGems = gift.ProbabilityToGetGems,
        numberOfCopiesLevelModifierCommon = gift.NumberOfCardCopiesLevelModifierCommon,
        numberOfCopiesLevelModifierRare = gift.NumberOfCardCopiesLevelModifierRare,
        numberOfCopiesLevelModifierEpic = gift.NumberOfCardCopiesLevelModifierEpic,
        goldLevelModifier = gift.GoldLevelModifier,
        restockIntervalMinutes = gift.RestockIntervalMinutes,
        riggedFirstGiftPackSize = (GemPack.Size)gift.RiggedFirstGiftPackSize,
        maxStacked = gift.MaxStacked,
        remainingTimerOnUnlockSeconds = gift.RemainingTimerOnUnlockSeconds,
        gemPacks =
        {
            Pack(GemPack.Size.SmallGemPackSize, gift.SmallGemPackProbability, gift.SmallGemPackQuantity),
            Pack(GemPack.Size.MediumGemPackSize, gift.MediumGemPackProbability, gift.MediumGemPackQuantity),
            Pack(GemPack.Size.LargeGemPackSize, gift.LargeGemPackProbability, gift.LargeGemPackQuantity),
        },
    };

    /// <summary>
    /// Percentages are passed on as they stand in the record, without division by 100.
    /// </summary>
    public static Protocol.VipSettings ToProto(this VipSettings vip) => new()
    {
        vipXpBonusPercentage = vip.VipXpBonusPercentage,
        vipGoldBonusPercentage = vip.VipGoldBonusPercentage,
        extraDaysToKeepMemberSince = vip.ExtraDaysToKeepMemberSince,
        vipChestDurationDecreasePercentage = vip.VipChestDurationDecreasePercentage,
    };

    private static GoldOfferSettings Offer(GoldPackage pack) =>
        new() { goldAmount = pack.GoldAmount, priceInGems = pack.PriceInGems };

    /// <summary>
    /// The size is what tells the three entries apart, so each call needs a different one.
    /// </summary>
    private static GemPack Pack(GemPack.Size size, float probability, int gems) =>
        new() { size = size, probability = probability, gems = gems };
}
