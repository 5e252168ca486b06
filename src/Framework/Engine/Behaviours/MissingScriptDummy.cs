namespace Gloamcraft.Framework;

/// <summary>Stands for a component whose class is gone, and removes itself.</summary>
public sealed class MissingScriptDummy : SceneBehaviourExtender
{
    protected override void EngineStart() => this.DestroyImmediate();

    protected override void EngineUpdate() => this.DestroyImmediate();
}
