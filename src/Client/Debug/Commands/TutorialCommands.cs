namespace Gloamcraft.Client;

public static class TutorialCommands
{
    private static TutorialsModel Model => TutorialsModel.Instance;

    /// <summary>Wins the tutorial battles one after the other up to the given one.</summary>
    [ExecutableCommand]
    public static void SkipTutorialsProperly(int tillLevel)
    {
        for (var left = Model.NumOfTutorialBattles; left > 0 && !Model.AreAllTutorialBattlesFinished; left--)
        {
            if (Model.CurrentTutorialBattleId < tillLevel)
                Model.FinishTutorialBattle(new BattleEndArgs { UserIsWinner = true });
        }
    }

    /// <summary>Skips all tutorials. The account then gets the progress of a player of some days.</summary>
    [ExecutableCommand]
    public static void SkipTutorials() => Model.SkipAll(Cheats.DoUnlockingStuff);

    [ExecutableCommand]
    public static void StartTutorial(TutorialType tutorial)
    {
        Model.AddTutorial(tutorial);
        SceneObject.FindComponents<TutorialController>().ForEach(controller => controller.StartTutorial());
    }

    [ExecutableCommand]
    public static void CardUpgradeTutorial() => StartTutorial(TutorialType.UpgradeCardTutorial);

    [ExecutableCommand]
    public static void AddGuildTutorial() => Model.AddTutorial(TutorialType.GuildIntroductionTutorial);
}
