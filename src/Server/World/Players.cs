using System.Linq;
using Gloamcraft.Protocol;
using RegistrationSettings = Gloamcraft.Battle.RegistrationSettings;

namespace Gloamcraft.Server;

/// <summary>
/// Creates the table of players, and gives new players their initial state as the records define it. All other features depend on
/// this one.
/// </summary>
[StoredAs("Players")]
internal sealed class Players : Feature, IListener<LoggingIn>
{
    private const int MostCardsInFirstDeck = 7;
    private const int VeteranLevel = 12, VeteranRating = 1400, VeteranGold = 100_000, VeteranGems = 5000, VeteranCopies = 40,
        VeteranItems = 200;

    public override int Order => -100;

    public override string[] Migrations =>
    [
        """
        CREATE TABLE IF NOT EXISTS players (
            id INTEGER PRIMARY KEY REFERENCES accounts(id), name TEXT NOT NULL, rating INTEGER NOT NULL,
            state BLOB NOT NULL, wallet BLOB NOT NULL);
        """,
        """
        ALTER TABLE players ADD COLUMN records TEXT NOT NULL DEFAULT '{}';
        UPDATE players SET records = '{"Features.Welcomed":{"By":["Players"]}}';
        CREATE TABLE records (kind TEXT NOT NULL, key TEXT NOT NULL, value TEXT NOT NULL, PRIMARY KEY (kind, key)) WITHOUT ROWID;
        """,
    ];

    public override void Initialize(Player player)
    {
        var mechanics = player.Transaction.Mechanics;
        var rules = mechanics.RegistrationSettings ?? new RegistrationSettings();
        var state = player.State;
        var info = player.Info;
        state.status = WizardLoginResponse.LoginStatus.LoginSuccess;
        state.vipInfo = new();
        state.tutorialsProgress = new();
        state.questState = new();
        state.shop = new();
        state.cards.AddRange(rules.StartingCards.Distinct().Select(card => new UserCardInfo { spellType = (int)card }));
        state.wizards.AddRange(
            (mechanics.WizardMechanicsSettings?.AllWizards ?? [rules.StartingWizard]).Select(type => Wizard(type, state.cards)));
        info.experience = rules.StartExperience;
        info.level = mechanics.LevelSettings?.ConvertExperienceToLevel(info.experience) ?? 1;
        info.avatarId = Battle.WizardFaces.AvatarOf(rules.StartingWizard);
        info.cardsObtained = state.cards.Count;
        info.arenaLevel = mechanics.ArenaSettings?.GetLevel(0) ?? 0;
        info.activeWizard = Wizard(rules.StartingWizard, state.cards);
        info.userStats = new UserStats();
        player.Grant(Rewards.Gold(rules.StartGold), Rewards.Gems(rules.StartPremiumCurrency));
        player.Grant(
            rules.UpgradeItems.Select(item => Rewards.Items(item.UpgradeCurrencyClass, item.UpgradeCurrencyTier, item.Amount)));
    }

    public override void MakeVeteran(Player player)
    {
        var mechanics = player.Transaction.Mechanics;
        var info = player.Info;
        if (mechanics.LevelSettings is { } levels)
            info.experience = levels.ExperienceNeededForLevelUp(VeteranLevel - 1);
        info.level = VeteranLevel;
        player.State.tutorialsProgress = new TutorialsProgress { numCompletedBattles = -1 };
        info.rating = info.userStats!.highestRating = VeteranRating;
        info.arenaLevel = mechanics.ArenaSettings?.GetLevel(info.rating) ?? 0;
        player.Grant(
            Rewards.Gold(VeteranGold - player.Wallet.softCurrency), Rewards.Gems(VeteranGems - player.Wallet.hardCurrency));
        player.Grant(Cards.Obtainable(mechanics).Select(card => Rewards.Cards(card.SpellType, VeteranCopies)));
        player.Grant(Rewards.ItemKinds.Select(kind => Rewards.Items(kind.Class, kind.Tier, VeteranItems)));
        player.State.cards.ForEach(card => card.isNew = false);
    }

    /// <summary>
    /// New records may require more experience for a level and move the limits of arenas. The player keeps the level and the
    /// arena, so that gaining experience or winning a battle never lowers them.
    /// </summary>
    public void Handle(LoggingIn entering)
    {
        var mechanics = entering.Player.Transaction.Mechanics;
        var info = entering.Player.Info;
        if (mechanics.LevelSettings is { } levels)
        {
            var least = levels.ExperienceNeededForLevelUp(Math.Clamp(info.level, 1, levels.MaxLevel) - 1);
            info.experience = Math.Max(levels.CapExperience(info.experience), least);
        }
        while (mechanics.ArenaSettings?.ArenaAfterChange(info.arenaLevel, info.rating) < info.arenaLevel)
            info.arenaLevel--;
    }

    private static UserWizardInfo Wizard(WizardType type, List<UserCardInfo> cards)
    {
        var wizard = new UserWizardInfo { wizardType = type };
        wizard.cards.AddRange(cards.Take(MostCardsInFirstDeck));
        return wizard;
    }
}
