namespace Gloamcraft.Client;

/// <summary>Shakes the camera.</summary>
[Shell]
public sealed class VFXCameraShake : SceneBehaviourProxy
{
    public static void Small()
    {
    }

    public static void Big()
    {
    }
}
