using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>Converts the upgrade tables of cards into protocol messages.</summary>
public static class SpellUpgradeProtoUtil
{
    /// <summary>Adds the steps of unit cards, then those of other cards, and the highest level of the rarity.</summary>
    public static void AddUpgradeLevels(this SpellUpgradeSettings upgrades, CardProgressSettings progress, CardRarity rarity)
    {
        upgrades.AddUpgradeTable(progress, rarity, isSpell: false);
        upgrades.AddUpgradeTable(progress, rarity, isSpell: true);
        progress.cardRarities.Add(new() { rarity = rarity, maxLevel = upgrades.GetUpgradeTable(rarity, false).MaxLevel });
    }

    /// <summary>Adds each step with the level and sub-level at which it starts.</summary>
    public static void AddUpgradeTable(
        this SpellUpgradeSettings upgrades, CardProgressSettings progress, CardRarity rarity, bool isSpell)
    {
        var level = 0;
        var subLevel = 0;
        foreach (var step in upgrades.GetUpgradeTable(rarity, isSpell).Levels)
        {
            progress.cardUpgradeCosts.Add(new()
            {
                level = level,
                subLevel = subLevel,
                cardRarity = rarity,
                isSpell = isSpell,
                cost = step.Gold,
                experienceGainForUpgrade = step.XpGain,
                numOfCards = step.Cards,
                tier1 = step.T1,
                tier2 = step.T2,
                tier3 = step.T3,
                isUpgrade = step.IsUpgrade,
                cardStrength = step.Strength,
            });
            (level, subLevel) = step.IsUpgrade ? (level + 1, 0) : (level, subLevel + 1);
        }
    }

    public static CardRarityInfo ToProto(this CardRarityInfoSettings info) =>
        new() { rarity = info.Type, maxLevel = info.MaxLevel };
}
