namespace Gloamcraft.Client;

/// <summary>What is seen of an object of the battle.</summary>
[Shell]
public abstract partial class BattleObjectView : SceneBehaviourProxy;
