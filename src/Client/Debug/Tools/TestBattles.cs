using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Starts the offline battles defined by the test settings. All have the same id and therefore the same random numbers.
/// </summary>
public static class TestBattles
{
    private const string BattleId = nameof(TestBattleSettings);

    public static TestBattleSettings Configured => ClientSettingsProvider.TestBattleSettings!;

    extension(TestBattleSettings test)
    {
        /// <summary>Parameters that are null are taken from the settings.</summary>
        public void Run(IEnumerable<SpellType>? cards = null, BattleMechanicsSettings? rules = null, WizardType? wizard = null)
        {
            rules ??= test.infiniteMana ? Game.Settings.EndlessBattleSettings! : Game.Settings.OnlineBattleSettings!;
            var player = Player(new WizardInfo(wizard ?? test.leftWizard, Deck(cards ?? test.leftDeck)), rules);
            Start(Between(player, Bot("Le Bot", test.rightWizard, test.rightDeck, rules, rules.WizardHP), rules));
        }

        public void TestAllSpells() => test.Run(CardData.Instance.AllSpells, Game.Settings.EndlessBattleSettings);

        public void TestVFX()
        {
            var wizard = WizardModel.Instance.ActiveWizardType;
            test.Run(CardData.Instance.AllSpells.Where(card => SpellTypeUtil.CanBeUsedBy(card, wizard)),
                Game.Settings.EndlessBattleSettings, wizard);
        }
    }

    extension(BotsTestSettings test)
    {
        /// <summary>Uses the player's own deck against the one in the settings.</summary>
        public void RunBattle()
        {
            var rules = Game.Settings.OnlineBattleSettings!;
            var own = new WizardInfo(WizardModel.Instance.ActiveWizardType, WizardModel.Instance.GetActiveDeck());
            Start(Between(
                Player(own, rules), Bot(test.botName, test.rightWizardType, test.botDeck, rules, rules.AIWizardHP), rules));
        }
    }

    public static BattleInitializationData Between(
        PlayerInitializationData left, PlayerInitializationData right, BattleMechanicsSettings rules) =>
        new(BattleId, BattleType.SinglePlayer, left, right, rules, null, 0, false);

    public static void Start(BattleInitializationData battle) =>
        Start(() => BattleModel.Instance.StartSinglePlayerBattle(battle));

    /// <summary>The popups from which the battle was requested are closed first.</summary>
    public static void Start(Func<bool> begin)
    {
        if (MainScreenController.Instance is null || BattleModel.Instance.IsWaitingForBattle)
            throw new CommandException("A battle starts from the main menu, while no other is on its way.");
        GuiCommands.ClosePopup();
        if (!begin())
            throw new CommandException("The battle could not be started.");
    }

    private static IEnumerable<SpellDefinition> Deck(IEnumerable<SpellType> cards) =>
        cards.Select(SpellTypeUtil.GetBaseSpellDefinition);

    private static PlayerInitializationData Player(WizardInfo wizard, BattleMechanicsSettings rules) => new()
    {
        Wizard = wizard,
        UserInfo = UserModel.Instance.UserInfo,
        PlayerType = WizardPlayerType.HumanLocal,
        CardsInHand = rules.CardsInHandPlayer,
        StartCardsInHand = rules.StartCardsInHand,
        WizardHealth = rules.WizardHP,
    };

    private static PlayerInitializationData Bot(
        string name, WizardType wizard, List<SpellType> cards, BattleMechanicsSettings rules, NFloat health) => new()
        {
            Wizard = new WizardInfo(wizard, Deck(cards)),
            UserInfo = new UserInfo(0, name, avatarId: 1, emblemId: 0),
            PlayerType = WizardPlayerType.Ai,
            AiBrain = Game.Settings.GetBrainByDifficulty(AIDifficulty.MediumDifficulty),
            CardsInHand = rules.CardsInHandAI,
            StartCardsInHand = rules.StartCardsInHand,
            WizardHealth = health,
        };
}
