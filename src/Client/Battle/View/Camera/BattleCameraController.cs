using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The camera of a battle.</summary>
[Shell]
public sealed class BattleCameraController : SceneBehaviourProxyEventDispatcher
{
    public static BattleCameraController? Instance => null;

    public static Camera? Camera3D => Camera.Main;

    public BattleRaycastInfo GetRaycastInfo() => new(NVector2.zero);

    public void UpdateCamera()
    {
    }
}
