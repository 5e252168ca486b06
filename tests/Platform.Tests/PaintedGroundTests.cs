/*
 * Clones a small scene from content written for the test and reads one pixel of the texture that
 * PaintedGround puts into its material properties. Low alpha marks shade from the sun, and low
 * green marks darkening of the white painting.
 */
namespace Gloamcraft.Platform.Tests;

public class PaintedGroundTests
{
    /// <summary>
    /// The post covers x and z from 1.5 to 2.5 and is 2 high. The sun shines towards +x at 45
    /// degrees, so the shadow reaches x = 4.5: 3.5 is shaded, while 0.5 lies on the sunny side.
    /// </summary>
    [Theory]
    [InlineData(3.5f, 2, true, false)]
    [InlineData(2, 2, true, true)]
    [InlineData(0.5f, 2, false, false)]
    [InlineData(3.5f, -2, false, false)]
    public void Objects_on_painted_ground_darken_their_surroundings_and_cast_a_shadow(
        float x, float z, bool isShaded, bool isDarker)
    {
        using var stage = new Stage(
            ("White.svg", """
                <svg xmlns="http://www.w3.org/2000/svg" width="100" height="100">
                  <rect width="100" height="100" fill="#fff"/>
                </svg>
                """),
            ("Post.xml", """<Mesh><Box size="1 2 1" pos="2 1 2"/></Mesh>"""),
            ("Ground.xml", """
                <Object name="Ground">
                  <PaintedGround painting="White" area="-5 -5 10 10" casters="Post" sun="@Sun"/>
                  <Object name="Sun" rot="45 90 0"/>
                </Object>
                """));
        var ground = Content.Clone(Content.Load<SceneObject>("Ground")!).GetComponent<PaintedGround>()!;

        Assert.True(ground.Properties!.Table.TryGet(ShaderProperty.MainTexture, out var painting));
        // The area starts at -5 and has 10 pixels per unit, 100 in a row. For x = 3.5 and z = 2
        // this is row 70, column 85, index 7085. The cast comes before the multiplication by 1000,
        // so z must be whole.
        var pixel = ((Texture)painting.Reference!).Pixels[(int)(z + 5) * 1000 + (int)((x + 5) * 10)];

        Assert.Equal((isShaded, isDarker), (pixel.a < 128, pixel.g < 200));
        Assert.Empty(stage.Logged);
    }
}
