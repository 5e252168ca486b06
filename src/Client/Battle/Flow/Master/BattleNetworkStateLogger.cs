using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Shows the ping and the number of buffered ticks in an online battle, if the game mechanics enable this.</summary>
public sealed class BattleNetworkStateLogger : SceneBehaviourProxy
{
    [Authored(Required = true)] private NComponent pingLabel;

    protected override void EngineStart()
    {
        base.EngineStart();
        pingLabel.Visible = false;
        if (ClientSettingsProvider.GeneralSettings is { ShowPingDetails: true })
            SafeSubscribe(Ticker.Instance, Ticker.TickEvent, OnTickEvent);
    }

    private void OnTickEvent()
    {
        var master = BattleMaster.Instance;
        pingLabel.Visible = master.State == BattleState.BattleStarted && !master.GameType.IsOffline();
        if (!pingLabel.Visible)
            return;
        var ping = UdpSession.Instance.ConnStats?.GlobalLatencyStats.Mean ?? 0;
        pingLabel.Label!.Text = $"Ping: {ping:0}\nBuffer size: {master.Timeline!.TickProvider.BufferedSeconds * 1000:0}\n";
    }
}
