namespace Gloamcraft.Framework;

/// <summary>The base class of the client's simple components.</summary>
public abstract class SceneBehaviourExtender : Component
{
}
