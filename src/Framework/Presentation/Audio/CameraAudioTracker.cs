namespace Gloamcraft.Framework;

/// <summary>Keeps its object at the x position of its parent, on the middle line of the battlefield.</summary>
public sealed class CameraAudioTracker : SceneBehaviourProxy
{
    protected override void EngineUpdate() => Transform.Position = new Vector3(Transform.Parent!.Position.x, 0, 0);
}
