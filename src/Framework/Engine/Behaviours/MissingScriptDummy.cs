namespace Gloamcraft.Framework;

/// <summary>Replaces a component whose class no longer exists, and removes itself.</summary>
public sealed class MissingScriptDummy : SceneBehaviourExtender
{
    protected override void EngineStart() => this.DestroyImmediate();

    protected override void EngineUpdate() => this.DestroyImmediate();
}
