using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>The sound that a view makes at an event.</summary>
public sealed class AudioForViewEvent
{
    public ViewEventType EventType;
    public string AudioEvent = "";
}
