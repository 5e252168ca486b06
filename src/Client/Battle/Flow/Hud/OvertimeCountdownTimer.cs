using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Counts the last seconds before overtime.</summary>
public class OvertimeCountdownTimer : NGroup
{
    [Authored(Required = true)] private NLabel remainingTimeLbl;

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, OnTickEvent);
        // The next tick may be a second away, and by then the notice of overtime stands beside the zero.
        if (BattleMaster.Instance.Simulator is { } simulator)
            SafeSubscribe(simulator, OvertimeModel.OvertimeStarted, OnTickEvent);
    }

    private void OnTickEvent()
    {
        if (BattleMaster.Instance.Simulator?.Controller.OvertimeModel is not { } overtime)
            return;
        var seconds = (float)overtime.TimeTillOvertime;
        if (seconds < 0f)
        {
            Ticker.Instance.Unsubscribe(Ticker.TickEvent, OnTickEvent);
            Show(false);
        }
        else if (seconds < BattleBinding.Settings.TimeToShowOvertimeTimerSeconds)
        {
            Show(true);
            remainingTimeLbl.Label!.Text = ((int)seconds).ToStringLookup();
        }
    }

    private void Show(bool shown)
    {
        VisibleEnabledAndIncludeInLayout = shown;
        Parent?.ForceResize();
    }
}
