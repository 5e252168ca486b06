namespace Gloamcraft.Client;

public static class TutorialCommands
{
    private static TutorialsModel Model => TutorialsModel.Instance;

    /// <summary>Wins the tutorial's battles one after the other, up to that one.</summary>
    [ExecutableCommand]
    public static void SkipTutorialsProperly(int tillLevel)
    {
        for (var left = Model.NumOfTutorialBattles; left > 0 && !Model.AreAllTutorialBattlesFinished; left--)
        {
            if (Model.CurrentTutorialBattleId < tillLevel)
                Model.FinishTutorialBattle(new BattleEndArgs { UserIsWinner = true });
        }
    }

    /// <summary>All at once; the account then gets what a player of some days has.</summary>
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
