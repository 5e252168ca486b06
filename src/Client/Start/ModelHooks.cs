namespace Gloamcraft.Client;

/// <summary>Connects the models to the screens and battles, because models have no reference to the client's classes.</summary>
internal static class ModelHooks
{
    public static void Set()
    {
        IBattleModel.Instance = BattleModel.Instance;
        WizardingResource.NotEnough = static currency => NotEnoughGemsPopup.Show(currency);
        UserStateModel.BeforeInitialize = GameNotifications.Initialize;
        UserStateModel.AfterClear = GameNotifications.Clear;
        LoginModel.AfterLogout = static () =>
        {
            TutorialOverlay.ClearAll();
            HintController.Instance.CloseAll(true);
        };
    }
}
