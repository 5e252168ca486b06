/*
 * Checks the math types: rotations, matrices, parsing, curves and planes. Rotations are compared
 * by what they do to a point, through Near, because different angles or quaternions can describe
 * the same rotation. The cases also fix the conventions that other code relies on, such as axis
 * directions, the order of products and the order of numbers in texts.
 */
namespace Gloamcraft.Base.Tests;

public class ValuesTests
{
    /// <summary>
    /// With x = 90 the view points straight down, and turns around y and z have the same effect.
    /// The angles read back may then differ from those given, while the rotation must not.
    /// </summary>
    [Theory]
    [InlineData(10, 20, 30)]
    [InlineData(350, 200, 100)]
    [InlineData(90, 45, 0)]
    [InlineData(0, 180, 270)]
    public void Angles_quaternions_and_matrices_describe_the_same_rotation(float x, float y, float z)
    {
        var rotation = Quaternion.FromAngles(x, y, z);
        // The rightmost factor acts first: the turn around z, then x, then y.
        var inTurn = Quaternion.AngleAxis(y, Vector3.Up) * Quaternion.AngleAxis(x, Vector3.Right)
            * Quaternion.AngleAxis(z, Vector3.Forward);
        var matrix = Matrix4x4.Placement(new Vector3(1, 2, 3), rotation, new Vector3(2, 2, 2));
        // Three different coordinates of mixed sign, so that swapped axes or a wrong sign change
        // the result.
        var point = new Vector3(0.3f, -0.7f, 1.1f);

        Near(rotation * point, inTurn * point);
        Near(rotation * point, Quaternion.FromAngles(rotation.Angles) * point);
        Near(rotation * point, matrix.Rotation * point);
        Near(rotation * point, Quaternion.Look(rotation * Vector3.Forward, rotation * Vector3.Up) * point);
        // Placement scales first, then rotates and moves last.
        Near(rotation * (point * 2f) + new Vector3(1, 2, 3), matrix.Point(point));
        Near(point, matrix.Inverse.Point(matrix.Point(point)));
        Near(point, (matrix.Inverse * matrix).Point(point));
        Near(rotation * Vector3.Up, Quaternion.FromTo(Vector3.Up, rotation * Vector3.Up) * Vector3.Up);
    }

    [Fact]
    public void Turning_right_by_ninety_degrees_looks_along_x()
    {
        Near(Vector3.Right, Quaternion.FromAngles(0, 90, 0) * Vector3.Forward);
        Near(Vector3.Down, Quaternion.FromAngles(90, 0, 0) * Vector3.Forward);
        Near(Vector3.Up, Quaternion.FromAngles(0, 0, 90) * Vector3.Right);
        // Opposite directions have a zero cross product, so they don't determine an axis and
        // FromTo must choose one. The next check demands that turning right into left leaves up in
        // place.
        Near(Vector3.Back, Quaternion.FromTo(Vector3.Forward, Vector3.Back) * Vector3.Forward);
        Near(Vector3.Up, Quaternion.FromTo(Vector3.Right, Vector3.Left) * Vector3.Up);
        var a = Quaternion.FromAngles(0, 30, 0);
        Near(Quaternion.FromAngles(0, 60, 0) * Vector3.Forward,
            Quaternion.Slerp(a, Quaternion.FromAngles(0, 90, 0), 0.5f) * Vector3.Forward);
    }

    [Fact]
    public void Matrix_product_applies_the_right_matrix_first()
    {
        var move = Matrix4x4.Translation(new Vector3(5, 0, 0));
        var grow = Matrix4x4.Scaling(new Vector3(2, 2, 2));
        // grow turns (1, 1, 1) into (2, 2, 2), then move adds 5 to x. The other order would give
        // (12, 2, 2).
        Assert.Equal(new Vector3(7, 2, 2), (move * grow).Point(Vector3.One));
        // Indices are row, then column, so the translation stands in the last column.
        Assert.Equal(5f, move[0, 3]);
        Assert.Equal(5f, move.Transposed[3, 0]);
        // The camera looks along negative z. At 90 degrees the view at distance 1 reaches 1 up
        // and, with the aspect of 2, 2 sideways, so this point is the upper right corner of the
        // near plane, whose depth is -1.
        var corner = Matrix4x4.Perspective(90f, 2f, 1f, 10f).ProjectedPoint(new Vector3(2, 1, -1));
        Near(new Vector3(1, 1, -1), corner);
    }

    [Fact]
    public void Vectors_colours_and_rectangles_are_parsed()
    {
        Assert.Equal(new Vector3(1, -2.5f, 3), Vector3.Parse(" 1 -2.5  3 "));
        // A single number fills the three coordinates.
        Assert.Equal(Vector3.One * 0.9f, Vector3.Parse("0.9"));
        Assert.Equal(new Color(1f, 0f, 0f), Color.Parse("#ff0000"));
        // The digits are red, green, blue, alpha: 0x11 is 17 and 0x44 is 68.
        Assert.Equal(new Color32(17, 34, 51, 68), Color32.Parse("#11223344"));
        Assert.Equal("#11223344", new Color32(17, 34, 51, 68).ToString());
        Assert.Equal(new Rect(1, 2, 3, 4), Rect.Parse("1 2 3 4"));
        // Two or four numbers are refused, and a comma is not a decimal separator here.
        foreach (var wrong in new[] { "", "1,5 2", "1 2 3 4", "x" })
            Assert.False(Vector3.TryParse(wrong, null, out _));
        Assert.False(Color.TryParse("#12345", null, out _));
    }

    [Fact]
    public void Curve_passes_through_its_keys_without_overshooting()
    {
        var curve = AnimationCurve.Parse("0 0, 0.4 1.2, 1 1");
        // Outside its keys the curve holds the value of the nearest one.
        Assert.Equal(0f, curve.Evaluate(-1f));
        Assert.Equal(1.2f, curve.Evaluate(0.4f), 5);
        Assert.Equal(1f, curve.Evaluate(2f));
        // The key at 0.4 is the highest, so a slope there would lift the curve above 1.2 on one
        // side.
        for (var t = 0f; t <= 1f; t += 0.05f)
            Assert.InRange(curve.Evaluate(t), 0f, 1.2f);
        Assert.Equal(0.5f, AnimationCurve.Linear(0, 0, 2, 1).Evaluate(1f), 5);
        // Four numbers per key add two tangents to time and value. With flat tangents the curve is
        // symmetric and passes 0.5 halfway.
        Assert.Equal(0.5f, AnimationCurve.Parse("0 0 0 0, 1 1 0 0").Evaluate(0.5f), 5);
        Assert.False(AnimationCurve.TryParse("0 0, 1", null, out _));
    }

    [Fact]
    public void Plane_is_hit_only_by_rays_that_point_to_it()
    {
        var plane = Plane.Through(new Vector3(0, 2, 0), Vector3.Up);
        Assert.True(plane.Raycast(new Ray(new Vector3(0, 5, 0), Vector3.Down), out var down));
        Assert.Equal(3f, down, 5);
        // The origin lies below the plane at height 2, so a ray down leads away from it. The ray
        // in the next check runs parallel.
        Assert.False(plane.Raycast(new Ray(Vector3.Zero, Vector3.Down), out _));
        Assert.False(plane.Raycast(new Ray(Vector3.Zero, Vector3.Right), out _));
        // The lower bound wins when it exceeds the upper one, where Math.Clamp would throw.
        Assert.Equal(5f, Scalar.Clamp(3f, 5f, 1f));
    }

    /// <summary>
    /// The tolerance allows for float rounding. A NaN fails too, because its comparison is false.
    /// </summary>
    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True((expected - actual).Length < 0.001f, $"{expected} is not {actual}");
}
