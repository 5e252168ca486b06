namespace Gloamcraft.Client;

/// <summary>The camera of a battle.</summary>
[Shell]
public sealed class BattleCameraController : SceneBehaviourProxyEventDispatcher
{
    public static BattleCameraController? Instance => null;

    public Camera? Camera3D => null;

    public void UpdateCamera()
    {
    }
}
