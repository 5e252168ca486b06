using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Counts down the last seconds before overtime.</summary>
public class OvertimeCountdownTimer : NGroup
{
    [Authored(Required = true)] private NLabel remainingTimeLbl;

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, OnTickEvent);
        // This event is handled separately, because the next timer event may be a second away. The countdown would then still
        // show 0 next to the overtime notice.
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
