namespace Gloamcraft.Battle;

/// <summary>A battle object with a position on the field.</summary>
public partial class PositionBattleObject : BaseBattleObject
{
    [Streamed] public NVector2 Position;

    public Lane? Lane => Position.Lane;

    public NFloat ForwardX => Owner == CreepOwner.LeftPlayer ? NFloat.One : -NFloat.One;

    public NVector2 Forward => new(ForwardX, NFloat.Zero);

    /// <summary>Measured along the x axis only.</summary>
    public NFloat MyWizardDistance => MathNFloat.Abs(MyWizardPosition.x - Position.x);

    /// <summary>Measured along the x axis only.</summary>
    public NFloat EnemyWizardDistance => MathNFloat.Abs(EnemyWizardPosition.x - Position.x);
}
