using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using RegistrationSettings = Gloamcraft.Battle.RegistrationSettings;

namespace Gloamcraft.Server;

/// <summary>What an account begins with, as the game's records say.</summary>
internal static class NewPlayer
{
    private const int MostCardsInDeck = 7;

    public static Player Create(long id, string name, SettingsProvider mechanics)
    {
        var rules = mechanics.RegistrationSettings ?? new RegistrationSettings();
        var state = new WizardLoginResponse
        {
            status = WizardLoginResponse.LoginStatus.LoginSuccess,
            vipInfo = new VipInfo(),
            tutorialsProgress = new TutorialsProgress(),
            questState = new QuestState(),
            shop = new ShopInfo(),
        };
        foreach (var card in rules.StartingCards.Distinct())
            state.cards.Add(new UserCardInfo { spellType = (int)card, isNew = true });
        foreach (var type in mechanics.WizardMechanicsSettings?.AllWizards ?? [rules.StartingWizard])
            state.wizards.Add(Wizard(type, state.cards));
        int level = mechanics.LevelSettings?.ConvertExperienceToLevel(rules.StartExperience) ?? 1;
        state.userInfo = new UserInfo
        {
            userId = id,
            name = name,
            experience = rules.StartExperience,
            level = level,
            avatarId = mechanics.LevelSettings?.UnlockedAvatars(level).FirstOrDefault() ?? 0,
            cardsObtained = state.cards.Count,
            arenaLevel = mechanics.ArenaSettings?.GetLevel(0) ?? 0,
            activeWizard = Wizard(rules.StartingWizard, state.cards),
            userStats = new UserStats(),
        };
        var wallet = new Wallet { softCurrency = rules.StartGold, hardCurrency = rules.StartPremiumCurrency, xp = rules.StartExperience };
        foreach (var item in rules.UpgradeItems)
            wallet.upgradeCurrencies.Add(new UpgradeCurrency { amount = item.Amount, upgradeClass = item.UpgradeCurrencyClass, tier = item.UpgradeCurrencyTier });
        return new Player(state, wallet);
    }

    private static UserWizardInfo Wizard(WizardType type, List<UserCardInfo> cards)
    {
        var wizard = new UserWizardInfo { wizardType = type };
        wizard.cards.AddRange(cards.Take(MostCardsInDeck));
        return wizard;
    }
}
