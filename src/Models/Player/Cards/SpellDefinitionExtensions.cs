using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Upgrade checks that need the wallet. Gold is ignored, because missing gold can be paid with gems.</summary>
public static class SpellDefinitionExtensions
{
    extension(SpellDefinition card)
    {
        public List<UpgradeItem> UpgradeItems => card.NextUpgradeInfo.UpgradeItemsForClass(card.UpgradeClass);
        public bool HaveEnoughUpgradeItems => !card.IsMaxedOut && card.NextUpgradeInfo.HasEnoughUpgradeItems(card.UpgradeClass);
        public bool IsReadyToUpgrade => !card.IsTemporaryForLiveEvent && card.HaveEnoughCards && card.HaveEnoughUpgradeItems;

        /// <summary>True if the card can be upgraded and the next step is a big one.</summary>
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
