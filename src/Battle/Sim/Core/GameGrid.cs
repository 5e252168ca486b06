/*
 * Derives the edges, half sizes and diagonal of a field centred on the origin once, at
 * construction, so the checks below only compare a position with stored values.
 */
namespace Gloamcraft.Battle;

/// <summary>The bounds of the battlefield.</summary>
public sealed class GameGrid(BattleLogicController controller, NFloat width, NFloat height)
{
    public readonly BattleLogicController Controller = controller;
    public readonly NFloat Width = width;
    public readonly NFloat HalfWidth = width / 2;
    public readonly NFloat Height = height;
    public readonly NFloat HalfHeight = height / 2;
    public readonly NFloat LeftEdge = -width / 2;
    public readonly NFloat RightEdge = width / 2;

    /// <summary>The top edge has the negative y coordinate.</summary>
    public readonly NFloat TopEdge = -height / 2;

    public readonly NFloat BottomEdge = height / 2;
    public readonly NFloat MaxDistance = MathNFloat.Sqrt(width * width + height * height);

    /// <summary>
    /// Moves x to the nearer side edge and leaves y unchanged, so IsInGrid can still be false
    /// afterwards.
    /// </summary>
    public void ClampPositionToGrid(ref NVector2 position)
    {
        if (position.x < LeftEdge)
            position.x = LeftEdge;
        if (position.x > RightEdge)
            position.x = RightEdge;
    }

    public bool IsInGrid(NVector2 position) =>
        MathNFloat.Abs(position.x) <= HalfWidth && MathNFloat.Abs(position.y) <= HalfHeight;

    /// <summary>
    /// The centre line x = 0 counts for both halves. An owner other than LeftPlayer is tested
    /// against the right half.
    /// </summary>
    public bool IsInHisHalf(NVector2 position, CreepOwner owner) => IsInGrid(position)
        && (owner == CreepOwner.LeftPlayer ? position.x <= NFloat.Zero : position.x >= NFloat.Zero);
}
