namespace Gloamcraft.Base;

public static class PlaneExtensions
{
    /// <summary>
    /// Calculates the line where two planes meet. Each plane is given by its normal and a point. Returns false for parallel
    /// planes.
    /// </summary>
    public static bool PlanePlaneIntersection(
        out Vector3 linePoint, out Vector3 lineVec,
        Vector3 plane1Normal, Vector3 plane1Position, Vector3 plane2Normal, Vector3 plane2Position)
    {
        linePoint = Vector3.Zero;
        lineVec = Vector3.Cross(plane1Normal, plane2Normal);
        var towardsLine = Vector3.Cross(plane2Normal, lineVec);
        var denominator = Vector3.Dot(plane1Normal, towardsLine);
        if (Scalar.Approximately(denominator, 0f))
            return false;
        linePoint = plane2Position
            + Vector3.Dot(plane1Normal, plane1Position - plane2Position) / denominator * towardsLine;
        return true;
    }

    public static bool PlaneIntersection(this Plane thisPlane, Plane plane, out Vector3 linePoint, out Vector3 lineDirection) =>
        PlanePlaneIntersection(
            out linePoint, out lineDirection,
            thisPlane.normal, thisPlane.normal * -thisPlane.distance, plane.normal, plane.normal * -plane.distance);
}
