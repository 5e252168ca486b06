using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>What only the wallet can say about an upgrade. Gold is never considered: gems can stand in for it.</summary>
public static class SpellDefinitionExtensions
{
    extension(SpellDefinition card)
    {
        public List<UpgradeItem> UpgradeItems => card.NextUpgradeInfo.UpgradeItemsForClass(card.UpgradeClass);
        public bool HaveEnoughUpgradeItems => !card.IsMaxedOut && card.NextUpgradeInfo.HasEnoughUpgradeItems(card.UpgradeClass);
        public bool IsReadyToUpgrade => !card.IsTemporaryForLiveEvent && card.HaveEnoughCards && card.HaveEnoughUpgradeItems;

        /// <summary>And the step is a big one.</summary>
        public bool IsReadyToRankUp => card.IsReadyToUpgrade && card.NextUpgradeInfo.IsBigUpgrade;
    }

    extension(SpellUpgradeLevel step)
    {
        public List<UpgradeItem> UpgradeItemsForClass(UpgradeCurrencyClass upgradeClass) =>
            step.UpgradeCurrenciesForClass(upgradeClass).ConvertAll(items => new UpgradeItem(items));

        public bool HasEnoughUpgradeItems(UpgradeCurrencyClass upgradeClass) =>
            WalletModel.Instance.CanAfford(step.UpgradeItemsForClass(upgradeClass));
    }
}

public static class UserCardInfoExtensions
{
    public static SpellDefinition ToSpellDefinition(this UserCardInfo card) => new(card);

    public static List<UserCardInfo> ToUserCardList(this List<SpellDefinition> cards) =>
        cards.ConvertAll(card => card.ToUserCard());
}
