namespace Gloamcraft.Client;

/// <summary>Drags nothing that can be seen: the component is to move its own picture.</summary>
public class DraggableNoInstantiate : DraggableAddon
{
    protected override NComponent InstantiateObjectForDragging() =>
        GuiUtil.InstantiateNComponent<NComponent>(DraggableObjectHolder, "Dragged");
}
