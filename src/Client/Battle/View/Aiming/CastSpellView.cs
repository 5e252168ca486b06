namespace Gloamcraft.Client;

/// <summary>What is seen of a card while it is aimed.</summary>
[Shell]
public class CastSpellView : BattleObjectView;
