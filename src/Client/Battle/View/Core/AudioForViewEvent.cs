using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The sound that a view makes at an event.</summary>
public sealed class AudioForViewEvent
{
    public ViewEventType EventType;
    public string AudioEvent = "";
}
