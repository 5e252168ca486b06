namespace Gloamcraft.Framework;

/// <summary>Keeps its scene object across scene loads.</summary>
public sealed class DontDestroyerOnLoad : SceneBehaviourProxy
{
    protected override void EngineAwake() => KeepAlive(SceneObject);
}
