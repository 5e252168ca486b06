namespace Gloamcraft.Framework;

public static class EngineEventExtensions
{
    private const float ScrollWheelFactor = 0.033333335f;

    public static float ScrollWheelValue(this in GuiEvent guiEvent) => guiEvent.Delta.y * ScrollWheelFactor;

    public static float ScrollWheelValue(this NEvent guiEvent) => guiEvent.delta.y * ScrollWheelFactor;

    public static bool FirstButton(this in GuiEvent guiEvent) => guiEvent.Button == 0;

    public static bool FirstButton(this NEvent guiEvent) => guiEvent.button == 0;
}
