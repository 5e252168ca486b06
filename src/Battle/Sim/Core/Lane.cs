namespace Gloamcraft.Battle;

/// <summary>One of the three lanes along the field, with the creeps that stood in it at the end of the last tick.</summary>
public sealed partial class Lane(BattleLogicController controller, NFloat position)
{
    public readonly BattleLogicController Controller = controller;
    public readonly NFloat Position = position;
}
