using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// A battle of the current live event. It joins the queue after a random delay, so that friends cannot arrange to play
/// against each other.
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

    /// <summary>During the delay the player is not in the queue yet, and the server would reject the request.</summary>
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
