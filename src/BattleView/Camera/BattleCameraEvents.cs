namespace Gloamcraft.BattleView;

/// <summary>Pointer events on the battlefield.</summary>
public static class BattleCameraEvents
{
    public static readonly EventType MapClicked = EventManager.CreateEventType();
    public static readonly EventType MapPressed = EventManager.CreateEventType();

    public sealed class ClickArgs(IEventDispatcher target, BattleRaycastInfo raycastInfo) : EventArgs(target, true, true)
    {
        public BattleRaycastInfo RaycastInfo { get; } = raycastInfo;
    }

    /// <summary>Raised when the battlefield is pressed, and when the pointer is released, even outside the battlefield.</summary>
    public sealed class PressArgs(IEventDispatcher target, bool isDown, bool releasedOnBattlefield, BattleRaycastInfo raycastInfo)
        : EventArgs(target, true, true)
    {
        public bool IsDown { get; } = isDown;
        public bool ReleasedOnBattlefield { get; } = releasedOnBattlefield;
        public BattleRaycastInfo RaycastInfo { get; } = raycastInfo;
    }
}
