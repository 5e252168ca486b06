/*
 * Gives small float calculations for points and vectors in the plane, plus a sigmoid curve and a
 * rotation. The methods keep no state, so they can be called in any order.
 */
namespace Gloamcraft.Battle.BehaviourMaths;

public static class Geometry2D
{
    public const float LineSegmentParallelPositiveEpsilon = 0.01f;
    public const float CollinearityCheckMaxDistanceBetweenPoints = 150;
    public const float CollinearityMaxOffsetFromLongestSegmentFormedByTwoOfTheThreePoints = 0.0001f;
    public const float CollinearityAreaTolerance = 0.0151f;

    public static float DistanceOnXAxis(Vector2 p, Vector2 q) => MathF.Abs(p.x - q.x);

    public static float DistanceOnYAxis(Vector2 p, Vector2 q) => MathF.Abs(p.y - q.y);

    public static bool IsFirstPointCloserThanSecondPointToTargetPointOnXAxis(Vector2 p1, Vector2 p2, Vector2 target) =>
        DistanceOnXAxis(p1, target) < DistanceOnXAxis(p2, target);

    /// <summary>
    /// Leaves out the square root, so compare the result with a squared limit: a limit of 5 becomes
    /// 25.
    /// </summary>
    public static float DistanceSquared(Vector2 p, Vector2 q) => (p.x - q.x) * (p.x - q.x) + (p.y - q.y) * (p.y - q.y);

    public static float Distance(Vector2 p, Vector2 q) => MathF.Sqrt(DistanceSquared(p, q));

    /// <summary>
    /// Tests the sign of the dot product, so an angle above 90 degrees is enough: (1, 0) and (-1,
    /// 5) give -1 and count as opposite. Perpendicular or zero vectors give false.
    /// </summary>
    public static bool AreVectorsInOppositeDirections(Vector2 u, Vector2 v) => u.x * v.x + u.y * v.y < 0;

    /// <summary>The signed length of the cross product.</summary>
    public static float CrossProductMagnitude(Vector2 u, Vector2 v) => u.x * v.y - u.y * v.x;
}

public static class Functions2D
{
    public static float Sigmoid(float x) => 1 / (1 + MathF.Exp(-x));
}

public static class Transformations2D
{
    /// <summary><paramref name="angle"/> is in radians.</summary>
    public static Vector2 RotateVectorAroundOrigin(Vector2 v, float angle) =>
        new(v.x * MathF.Cos(angle) - v.y * MathF.Sin(angle), v.x * MathF.Sin(angle) + v.y * MathF.Cos(angle));
}
