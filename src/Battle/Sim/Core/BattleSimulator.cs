namespace Gloamcraft.Battle;

/// <summary>One battle: its data, players, objects, chances and state, advanced tick by tick.</summary>
public partial class BattleSimulator
{
    public BattleLogicController Controller { get; internal set; }
}
