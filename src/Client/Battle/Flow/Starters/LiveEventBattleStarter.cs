using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// A battle of the running event. It joins the queue after a random wait, so that friends cannot arrange to meet.
/// </summary>
public sealed class LiveEventBattleStarter() : OnlineBattleStarter(BattleType.LiveEventBattle)
{
    private bool hasJoined;

    protected override void AskForBattleTicket()
    {
        var settings = SettingsProvider.DefaultProvider.LiveEventSettings ?? new Battle.LiveEventSettings();
        if (settings.ClientWait)
        {
            NTimer.Start(
                float.Lerp(settings.MinWaitTime, settings.MaxWaitTime, Random.Shared.NextSingle()),
                () => IfStillWanted(JoinQueue));
        }
        else
        {
            JoinQueue();
        }
    }

    /// <summary>During the wait there is no queue to leave, and the server would refuse.</summary>
    protected override void AskServerToExitMatchmakingQueue()
    {
        if (hasJoined)
            base.AskServerToExitMatchmakingQueue();
        else
            Kill();
    }

    private void JoinQueue()
    {
        hasJoined = true;
        Handlers.FindLiveEventBattle.Ask(
            new FindBattleRequest { wizardType = WizardModel.Instance.ActiveWizardType }, OnFindBattleAnswered);
    }
}
