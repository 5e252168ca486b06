namespace Gloamcraft.Framework;

/// <summary>The plain base of the client's components.</summary>
public abstract class SceneBehaviourExtender : Component
{
}
