namespace Gloamcraft.Framework;

public static class NInput
{
    /// <summary>Of the pointer, real or simulated.</summary>
    public static Vector3 MousePosition => InputEventManager.Instance.TouchOrMousePosition;
}
