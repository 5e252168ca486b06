namespace Gloamcraft.Client;

/// <summary>Creates no visible copy for the drag. The component moves its own picture instead.</summary>
public class DraggableNoInstantiate : DraggableAddon
{
    protected override NComponent InstantiateObjectForDragging() =>
        GuiUtil.InstantiateNComponent<NComponent>(DraggableObjectHolder, "Dragged");
}
