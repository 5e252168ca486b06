namespace Gloamcraft.Framework;

public static class NInput
{
    /// <summary>Of the pointer, real or simulated; from the bottom left, as cameras count.</summary>
    public static Vector3 MousePosition => InputEventManager.TouchToScreenSpace(
        InputEventManager.Instance is { SimulationInProgress: true } simulated
            ? simulated.CurrentPosition
            : InputEventManager.Instance.TouchOrMousePosition);
}
