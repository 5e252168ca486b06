namespace Gloamcraft.Client;

/// <summary>Connects the models to the screens and battles that they cannot see.</summary>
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
