using Gloamcraft.Battle;

namespace Gloamcraft.Client;

public static class TutorialBattleExtensions
{
    extension(TutorialSettings)
    {
        /// <summary>For testers: every step is to be learnt again, and the battle of that id begins.</summary>
        public static void StartTutorial(int level)
        {
            var model = TutorialsModel.Instance;
            model.Clear();
            Array.ForEach(Enum.GetValues<TutorialType>(), model.AddTutorial);
            TutorialsModel.StartTutorialBattle(model.TutorialSettings!.GetTutorialBattle(level)!);
        }
    }

    /// <summary>The side of a tutorial battle's bot. It begins without a card.</summary>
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
