namespace Gloamcraft.Framework;

public static class NInput
{
    /// <summary>The position of the real or simulated pointer, measured from the bottom left corner.</summary>
    public static Vector3 MousePosition => InputEventManager.TouchToScreenSpace(
        InputEventManager.Instance is { SimulationInProgress: true } simulated
            ? simulated.CurrentPosition
            : InputEventManager.Instance.TouchOrMousePosition);
}
