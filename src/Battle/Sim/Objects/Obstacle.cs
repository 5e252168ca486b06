namespace Gloamcraft.Battle;

/// <summary>A round body that moving units run into.</summary>
public partial class Obstacle : PhysicalBattleObject, IObstacle;
