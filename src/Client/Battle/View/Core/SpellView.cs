namespace Gloamcraft.Client;

/// <summary>What is seen of a spell.</summary>
[Shell]
public partial class SpellView : BattleObjectView;
