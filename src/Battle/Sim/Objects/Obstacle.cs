namespace Gloamcraft.Battle;

/// <summary>A round obstacle that moving units collide with.</summary>
public partial class Obstacle : PhysicalBattleObject, IObstacle;
