namespace Gloamcraft.Battle;

/// <summary>Once the regular time is over, wears down both wizards until one falls.</summary>
public sealed partial class OvertimeModel(BattleLogicController controller) : EventDispatcher
{
    public static readonly EventType OvertimeStarted = EventManager.CreateEventType("OvertimeStarted");

    public readonly BattleLogicController Controller = controller;
    public bool IsInOvertime { get; set; }

    public override IEventDispatcher? ParentEventDispatcher => Controller;

    [Shell]
    public void Tick(NFloat dT)
    {
    }

    [Shell]
    public NFloat TimeTillOvertime => NFloat.Zero;
}
