namespace Gloamcraft.Client;

/// <summary>Lets the user drag a copy of the component beside it across the screen.</summary>
[Shell]
public partial class DraggableAddon : Addon<NComponent>
{
    /// <summary>Raised on the element under the pointer, in every frame of a drag.</summary>
    public static readonly EventType DragHover = EventManager.CreateEventType("Draggable object hover event.");
}
