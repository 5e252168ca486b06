namespace Gloamcraft.Battle;

/// <summary>Every object of one battle and the pipeline that runs over them in each tick.</summary>
public partial class BattleLogicController
{
    internal readonly List<Lane> allLanes = new(3);
}
