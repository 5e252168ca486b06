namespace Gloamcraft.Framework;

/// <summary>An object that moves or goes: it is not merged with the ground.</summary>
public sealed class IgnoreBatching : SceneBehaviourExtender;
