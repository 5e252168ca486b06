namespace Gloamcraft.Battle;

public sealed partial class BattleSimulator
{
    /// <summary>
    /// Runs one tick. An exception in one part is logged and the other parts still run, so the battle always continues and
    /// every peer counts the same ticks.
    /// </summary>
    public void Tick(Tick tick)
    {
        using var current = CurrentBattle.Enter(this);
        if (state == BattleState.BattleInitialized)
            State = BattleState.BattleStarted;
        CurrentTick = tick;
        tick.Apply(this);
        Act(LeftPlayer);
        Act(RightPlayer);
        Controller.Tick(Battle.Tick.TickDuration);
        CheckManaCostModifiers(LeftPlayer);
        CheckManaCostModifiers(RightPlayer);
        NumberOfTicksDone++;
        Controller.PositionHistory.Note(NumberOfTicksDone, Controller.AllCreeps);
    }

    private static void Act(WizardPlayer? player)
    {
        try
        {
            player?.Act(Battle.Tick.TickDuration);
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception during act of player " + player, exception);
        }
    }

    private static void CheckManaCostModifiers(WizardPlayer? player)
    {
        try
        {
            player?.CheckManaCostModifiers();
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception during check of mana cost modifiers of player " + player, exception);
        }
    }
}
