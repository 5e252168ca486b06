using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A sound that a view plays when a certain event occurs.</summary>
public sealed class AudioForViewEvent
{
    public ViewEventType EventType;
    public string AudioEvent = "";
}
