using UpgradeCurrency = Gloamcraft.Protocol.UpgradeCurrency;

namespace Gloamcraft.Battle;

public partial class SpellDefinition
{
    public SpellUpgradeTable MyUpgradeTable => SpellTypeUtil.UpgradeTable(spellType)!;
    public SpellUpgradeLevel NextUpgradeInfo => MyUpgradeTable.GetUpgradeInfo(level, subLevel);
    public SpellUpgradeLevel NextBigUpgrade => MyUpgradeTable.GetNextBigUpgrade(level);
    public bool IsMaxedOut => MyUpgradeTable.IsMaxedOut(level, subLevel);
    public bool HaveEnoughCards => !IsMaxedOut && count >= CardsForNextLevel;
    public int CardsForNextLevel => NextUpgradeInfo.Cards;
    public int GoldUpgradeCost => NextUpgradeInfo.Gold;
    public UpgradeCurrencyClass UpgradeClass => SpellTypeUtil.SpellSettings(spellType)!.UpgradeClass;

    /// <summary>The items that the next upgrade step costs.</summary>
    public List<UpgradeCurrency> UpgradeCurrencyCost => NextUpgradeInfo.UpgradeCurrenciesForClass(UpgradeClass);

    public float LevelUpProgress => LevelUpProgressUpgraded(0);
    public float SubLevelProgress => MyUpgradeTable.MaxSubLevel(level) is > 0 and var steps ? (float)subLevel / steps : 1;

    /// <summary>Above 1 when there are more copies than the step costs.</summary>
    public float LevelUpProgressUpgraded(int plusCards) =>
        CardsForNextLevel == 0 ? 1 : (float)(count + plusCards) / CardsForNextLevel;

    /// <summary>Applies the next upgrade step and uses up its copies. The caller must pay the gold and the items.</summary>
    /// <returns>The experience that the player gains.</returns>
    public virtual int LevelUp()
    {
        if (!HaveEnoughCards)
            throw new InvalidOperationException("Can not upgrade card!");
        var step = NextUpgradeInfo;
        count -= step.Cards;
        (level, subLevel) = step.IsBigUpgrade ? (level + 1, 0) : (level, subLevel + 1);
        return step.XpGain;
    }

    /// <summary>Undoes the last upgrade step and returns its copies.</summary>
    public void UndoLevelUp()
    {
        if (subLevel > 0)
        {
            subLevel--;
        }
        else
        {
            level--;
            subLevel = MyUpgradeTable.MaxSubLevel(level);
        }
        count += NextUpgradeInfo.Cards;
    }
}
