using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>After a login, rejoins a battle that has continued without the player.</summary>
public sealed class ReconnectToActiveBattleStarter(string battleId) : OnlineBattleStarter(BattleType.SinglePlayer)
{
    private ITimerInfo? ticketTimeout;

    /// <summary>Has no effect, because a running battle cannot be cancelled.</summary>
    protected override void OnExitingMatchmaking()
    {
    }

    protected override void AskForBattleTicket() => Handlers.ReconnectToBattle.Ask(
        new ReconnectToBattleRequest { battleId = battleId }, answer =>
        {
            NTimer.TerminateAndClear(ref ticketTimeout);
            if (answer.status == SimpleStatus.Success)
                ticketTimeout = NTimer.Start(BattleServerLoginModel.LoginTimeout, GiveUp);
            else
                GiveUp();
        });

    private void GiveUp()
    {
        if (IsDone || GotTicket)
            return;
        Toaster.ToastLocalized("MainScreen_Toast_BattleNoLongerExists");
        Kill();
    }
}
