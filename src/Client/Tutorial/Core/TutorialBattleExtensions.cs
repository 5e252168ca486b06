using Gloamcraft.Battle;

namespace Gloamcraft.Client;

public static class TutorialBattleExtensions
{
    extension(TutorialSettings)
    {
        /// <summary>For testing only. Marks all steps as not learnt and starts the battle with that id.</summary>
        public static void StartTutorial(int level)
        {
            var model = TutorialsModel.Instance;
            model.Clear();
            Array.ForEach(Enum.GetValues<TutorialType>(), model.AddTutorial);
            TutorialsModel.StartTutorialBattle(model.TutorialSettings!.GetTutorialBattle(level)!);
        }
    }

    /// <summary>Creates the bot's side of a tutorial battle. It starts without cards.</summary>
    public static PlayerInitializationData BuildBotPlayerInitializationData(this TutorialBattleSettings settings) => new()
    {
        Wizard = new WizardInfo(settings.opponentSettings.wizardToUse, settings.opponentSettings.cards),
        UserInfo = new UserInfo(UserInfo.TutorialBotId, TutorialsModel.Instance.CurrentBotName, avatarId: 1, emblemId: 0),
        CardsInHand = settings.CardsInHandAI,
        WizardHealth = settings.AIWizardHP,
        PlayerType = WizardPlayerType.Ai,
        AiBrain = settings.Brain,
        EnabledShuffling = settings.DeckShuffleEnabledAI,
    };
}
