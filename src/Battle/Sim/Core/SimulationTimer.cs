namespace Gloamcraft.Battle;

/// <summary>Runs an action once or repeatedly after a duration of battle time.</summary>
public sealed partial class SimulationTimer(NFloat duration, Action? endAction, bool loop) : BaseBattleObject
{
    [Streamed] private NFloat duration = duration;
    [Streamed] private NFloat timer;
    [Streamed] private bool loop = loop;

    protected override void OnAct(NFloat dT)
    {
        base.OnAct(dT);
        timer += dT;
        if (timer < duration)
            return;
        try
        {
            endAction?.Invoke();
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception during simulation timer invoke", exception);
            Deactivate();
            return;
        }
        if (loop)
            timer -= duration;
        else
            Deactivate();
    }
}

public static class SimulatorTimerExtensions
{
    /// <summary>
    /// Starts a timer that is updated together with the battle's objects. If their update is still to come in this tick, it
    /// already counts.
    /// </summary>
    public static SimulationTimer Invoke(
        this BattleLogicController controller, NFloat duration, Action? action, bool loop = false)
    {
        var timer = new SimulationTimer(duration, action, loop);
        timer.Initialize(controller);
        return timer;
    }

    public static SimulationTimer Invoke(
        this BaseBattleObject battleObject, NFloat duration, Action? action, bool loop = false) =>
        battleObject.Controller!.Invoke(duration, action, loop);
}
