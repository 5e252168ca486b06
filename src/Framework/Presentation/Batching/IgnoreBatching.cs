namespace Gloamcraft.Framework;

/// <summary>Excludes an object from static batching, because it moves or is removed later.</summary>
public sealed class IgnoreBatching : SceneBehaviourExtender;
