namespace Gloamcraft.Client;

/// <summary>What the models below ask of the screens and of the battle.</summary>
internal static class ModelHooks
{
    public static void Set()
    {
        IBattles.Way = BattleModel.Instance;
        WizardingResource.Missed = static currency => NotEnoughGemsPopup.Show(currency);
        UserStateModel.Filling = static () =>
        {
            BattleMaster.Instance.Subscribe(BattleEvents.BattleStarted, UserStateModel.Instance.OnBattleStarted);
            BattleMaster.Instance.Subscribe(BattleEvents.BattleEnded, UserStateModel.Instance.OnBattleEnded);
            GameNotifications.Initialize();
        };
        UserStateModel.Emptied = static () =>
        {
            BattleMaster.Instance.Unsubscribe(BattleEvents.BattleStarted, UserStateModel.Instance.OnBattleStarted);
            BattleMaster.Instance.Unsubscribe(BattleEvents.BattleEnded, UserStateModel.Instance.OnBattleEnded);
            GameNotifications.Clear();
        };
        LoginModel.LoggedOut = static () =>
        {
            TutorialOverlay.ClearAll();
            HintController.Instance.CloseAll(true);
        };
    }
}
