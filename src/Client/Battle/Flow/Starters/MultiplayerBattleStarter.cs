using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>A battle for trophies against an opponent selected by the server.</summary>
public sealed class MultiplayerBattleStarter() : OnlineBattleStarter(BattleType.SinglePlayer)
{
    private const string FirstBattleKey = "FirstBattleFinished";

    protected override void AskForBattleTicket() => Handlers.FindBattle.Ask(
        new FindBattleRequest { wizardType = WizardModel.Instance.ActiveWizardType }, OnFindBattleAnswered);

    protected override void OnBattleFinished(BattleEndArgs result)
    {
        base.OnBattleFinished(result);
        if (Preferences.GetInt(FirstBattleKey) != 0)
            return;
        Preferences.Set(FirstBattleKey, 1);
        AppsFlyerWrapperZL.trackEvent("pvp_completed");
    }
}
