namespace Gloamcraft.Framework;

/// <summary>Keeps its object on the field's middle line, beside its parent.</summary>
public sealed class CameraAudioTracker : SceneBehaviourProxy
{
    protected override void EngineUpdate() => Transform.Position = new Vector3(Transform.Parent!.Position.x, 0, 0);
}
