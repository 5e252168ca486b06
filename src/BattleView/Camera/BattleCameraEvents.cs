namespace Gloamcraft.BattleView;

/// <summary>What the pointer does on the battlefield.</summary>
public static class BattleCameraEvents
{
    public static readonly EventType MapClicked = EventManager.CreateEventType();
    public static readonly EventType MapPressed = EventManager.CreateEventType();

    public sealed class ClickArgs(IEventDispatcher target, BattleRaycastInfo raycastInfo) : EventArgs(target, true, true)
    {
        public BattleRaycastInfo RaycastInfo { get; } = raycastInfo;
    }

    /// <summary>A press on the battlefield, or its release wherever the pointer is by then.</summary>
    public sealed class PressArgs(IEventDispatcher target, bool isDown, bool releasedOnBattlefield, BattleRaycastInfo raycastInfo)
        : EventArgs(target, true, true)
    {
        public bool IsDown { get; } = isDown;
        public bool ReleasedOnBattlefield { get; } = releasedOnBattlefield;
        public BattleRaycastInfo RaycastInfo { get; } = raycastInfo;
    }
}
