/*
 * Checks the vertices and texture coordinates an image widget produces for its drawing types,
 * borders, margins and aspect ratios. A test sets properties on one shared Picture of 100 x 40
 * units and calls Fill, which rebuilds the geometry directly and returns a bounding rectangle per
 * quad. Area and the later reads of image.Geometry refer to the result of the last Fill, so Fill
 * has to come first. The origin is the upper left corner and y points up, so an unmodified image
 * covers y from -40 to 0.
 */
using System.Linq;

namespace Gloamcraft.Framework.Tests;

/// <summary>Tests the quads that image widgets create.</summary>
public sealed class ImageFillTests : IDisposable
{
    private readonly GuiStage stage = new();
    private readonly Picture image;

    public ImageFillTests() => image = stage.Add<NComponent>(width: 100f, height: 40f).SetWidget<Picture>()!;

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(100f, UIImageWidget.FillStrategyIfTooSmall.LeaveLarger, Pivot.Center, "0 20 80 100")]
    [InlineData(30f, UIImageWidget.FillStrategyIfTooSmall.LeaveLarger, Pivot.Left, "0 20 20 40")]
    [InlineData(30f, UIImageWidget.FillStrategyIfTooSmall.LeaveLarger, Pivot.Right, "-10 10 10 30")]
    [InlineData(30f, UIImageWidget.FillStrategyIfTooSmall.Hide, Pivot.Center, "")]
    [InlineData(30f, UIImageWidget.FillStrategyIfTooSmall.Shrink, Pivot.Center, "0 15 15 30")]
    public void Side_borders_keep_their_size(
        float width, UIImageWidget.FillStrategyIfTooSmall strategy, Pivot pivot, string columns)
    {
        // Two side borders of 20 need 40 units. At width 30 LeaveLarger keeps 40 and lets the
        // pivot decide where the excess goes: Right gives -10 to 30, Left gives 0 to 40. Shrink
        // makes both borders 15 wide.
        image.Data.SetBorder(20, 0, 20, 0);
        image.SpriteType = UIImageWidget.Type.Sliced;
        image.fillStrategyIfTooSmall = strategy;
        image.pivot = pivot;
        image.Width = width;
        var quads = Fill();
        // Quads come column by column, three to a column, so 0, 3 and 6 start the columns and quad
        // 8 ends the last one. Adding 0f turns a negative zero into zero, which would otherwise be
        // printed as "-0".
        Assert.Equal(columns, string.Join(' ', new[] { 0, 9, 18, 27 }.Where(_ => quads.Length > 0)
            .Select(i => MathF.Round(i < 27 ? quads[i / 9 * 3].XMin : quads[8].XMax, 3) + 0f)));
        // Fails if the vertex count is not a multiple of four, since a partial last chunk would
        // count as a quad.
        Assert.Equal(quads.Length, image.Geometry.verts.size / 4);
    }

    [Fact]
    public void Centre_of_a_sliced_image_can_be_omitted_and_images_can_be_flipped()
    {
        image.Data.SetBorder(10, 10, 20, 10);
        image.SpriteType = UIImageWidget.Type.Sliced;
        image.fillCenter = false;
        Assert.Equal(8, Fill().Length);
        image.FlipHorizontal = true;
        // The first quad belongs to the left column, which flipping moves to the right end.
        Assert.Equal(100f, Fill()[0].XMax);

        image.SpriteType = UIImageWidget.Type.Simple;
        Assert.Equal(new Rect(0f, -40f, 100f, 40f), Assert.Single(Fill()));
        // The sprite takes up 64 of the 128 texture pixels, so its right edge is at 0.5, and
        // flipping puts that edge on the first vertex.
        Assert.Equal(0.5f, image.Geometry.uvs[0].x);
    }

    [Theory]
    [InlineData(false, 10f)]
    [InlineData(true, 20f)]
    public void Hollow_frame_is_drawn_around_its_hole_at_any_size(bool flips, float left)
    {
        // Borders grow with the image here. The width is 80 / 64 = 1.25 times the sprite's, making
        // the side borders 10 and 20; the height is doubled, making the top 16 and the bottom 32.
        // That leaves a hole of 50 x 80, whose left edge moves from 10 to 20 when flipped.
        image.Data.SetBorder(8, 16, 16, 8);
        image.Width = 80f;
        image.Height = 128f;
        image.IsHollow = true;
        image.FlipHorizontal = flips;
        var quads = Fill();
        Assert.Equal(8, quads.Length);
        Assert.Equal(80f * 128f - 50f * 80f, Area(), 0.01f);
        var hole = new Rect(left, -96f, 50f, 80f);
        Assert.DoesNotContain(
            quads, quad => quad.XMin < hole.XMax && quad.XMax > hole.XMin && quad.YMin < hole.YMax && quad.YMax > hole.YMin);
        // Flipping a hollow frame mirrors the positions and leaves the texture coordinates as they
        // are.
        Assert.Equal(flips ? 80f : 0f, image.Geometry.verts[0].x);
        Assert.Equal(0f, image.Geometry.uvs[0].x);
    }

    [Theory]
    [InlineData(UIImageWidget.AspectRatioConstraints.NoConstraint, Pivot.Center, 0f, -40f, 100f, 40f)]
    [InlineData(UIImageWidget.AspectRatioConstraints.AspectFit, Pivot.Center, 30f, -40f, 40f, 40f)]
    [InlineData(UIImageWidget.AspectRatioConstraints.AspectFit, Pivot.BottomRight, 60f, -40f, 40f, 40f)]
    [InlineData(UIImageWidget.AspectRatioConstraints.AspectFill, Pivot.Top, 0f, -100f, 100f, 100f)]
    [InlineData(UIImageWidget.AspectRatioConstraints.KeepImageSize, Pivot.TopLeft, 0f, -64f, 64f, 64f)]
    public void Aspect_ratio_constraints_are_applied(
        UIImageWidget.AspectRatioConstraints constraint, Pivot pivot, float x, float y, float width, float height)
    {
        // The sprite is square, so in 100 x 40 units it fits as 40 x 40 and fills as 100 x 100.
        // The pivot places it: the fitted square starts at (100 - 40) / 2 = 30 when centred and at
        // 60 when aligned right.
        image.AspectRatioConstraint = constraint;
        image.pivot = pivot;
        Assert.Equal(new Rect(x, y, width, height), Assert.Single(Fill()));
    }

    [Fact]
    public void Expanded_margins_are_drawn_outside_and_trimmed_ones_are_left_empty()
    {
        image.Data.expandToLeft = 14;
        image.Data.expandToTop = 24;
        // Expanded margins do not count towards the widget's size. The remaining 64 - 14 = 50
        // pixels fill 100 units, so the left margin is 14 * 2 = 28 wide; vertically 64 - 24 = 40
        // pixels fill 40 units, so the top margin stays 24.
        Assert.Equal(new Rect(-28f, -40f, 128f, 64f), Assert.Single(Fill()));
        image.ExpandSprite = false;
        image.Data.trimmedLeft = 4;
        image.Data.width = 46;
        // The trimmed margin does count: 46 + 4 = 50 pixels fill 100 units, so the first 4 pixels
        // become an empty strip of 8.
        Assert.Equal(8f, Fill()[0].XMin);
    }

    [Fact]
    public void Tiles_repeat_and_the_last_one_is_clipped()
    {
        image.SpriteType = UIImageWidget.Type.Tiled;
        image.TiledSpriteType = UIImageWidget.TiledType.Horizontal;
        image.Width = 160f;
        var quads = Fill();
        Assert.Equal([0f, 64f, 128f], quads.Select(quad => quad.XMin));
        Assert.Equal(160f, quads[2].XMax, 0.001f);
        // The last tile has 160 - 128 = 32 units left, half a tile, so its texture coordinate
        // stops at half of 0.5.
        Assert.Equal(0.25f, image.Geometry.uvs[10].x, 0.001f);
        image.Width = 1e9f;
        // The number of tiles is capped, so an absurd width cannot create millions of quads.
        Assert.InRange(Fill().Length, 10000, 10201);
    }

    [Theory]
    [InlineData(UIImageWidget.FillDirection.Horizontal, 0.25f, false, 1000f)]
    [InlineData(UIImageWidget.FillDirection.Vertical, 0.25f, true, 1000f)]
    [InlineData(UIImageWidget.FillDirection.Radial90, 0.5f, false, 2000f)]
    [InlineData(UIImageWidget.FillDirection.Radial180, 0.5f, true, 2000f)]
    [InlineData(UIImageWidget.FillDirection.Radial360, 0.25f, false, 1000f)]
    [InlineData(UIImageWidget.FillDirection.Radial360, 0.625f, true, 2500f)]
    [InlineData(UIImageWidget.FillDirection.Radial360, 1.5f, false, 4000f)]
    [InlineData(UIImageWidget.FillDirection.Radial360, 0.0005f, false, 0f)]
    public void Filled_image_covers_the_area_of_its_amount(
        UIImageWidget.FillDirection direction, float amount, bool invert, float area)
    {
        image.SpriteType = UIImageWidget.Type.Filled;
        image.fillDirection = direction;
        image.fillAmount = amount;
        image.Invert = invert;
        Fill();
        // The full image has 4000 square units, so 0.625 gives 2500. Amounts above 1 count as 1,
        // and 0.0005 draws nothing instead of 2 square units. Area adds up two triangles per quad
        // because radial quads are slanted and their bounding rectangles would be too large.
        Assert.Equal(area, Area(), 0.5f);
    }

    [Fact]
    public void Second_half_of_a_symmetrical_image_is_mirrored()
    {
        image.SpriteType = UIImageWidget.Type.Symmetrical;
        Assert.Equal([new Rect(0f, -40f, 50f, 40f), new Rect(50f, -40f, 50f, 40f)], Fill());
        Assert.Equal(image.Geometry.uvs[0], image.Geometry.uvs[4]);
        Assert.Equal(8, image.Geometry.cols.size);
    }

    private Rect[] Fill()
    {
        // Without the mark the geometry could be kept from the previous call, and a second Fill in
        // a test would return old quads.
        image.MarkAsChanged(true);
        image.UpdateGeometry(Matrix4x4.Identity, false);
        return [.. image.Geometry.verts.Chunk(4).Select(corners => new Rect(
            corners.Min(p => p.x), corners.Min(p => p.y), corners.Max(p => p.x) - corners.Min(p => p.x),
            corners.Max(p => p.y) - corners.Min(p => p.y)))];
    }

    /// <summary>Returns the total area of all quads.</summary>
    private float Area() => image.Geometry.verts.Chunk(4).Sum(p =>
        (Vector3.Cross(p[1] - p[0], p[2] - p[0]).Length + Vector3.Cross(p[2] - p[0], p[3] - p[0]).Length) / 2f);

    /// <summary>Shows the upper left quarter of a texture of 128 x 128 pixels.</summary>
    private sealed class Picture : UIImageWidget
    {
        private readonly Material ownMaterial =
            new(GUIShader.VorhaleUnified.EngineShader!) { MainTexture = new Texture(128, 128) };

        public UISpriteData Data { get; } = new() { width = 64, height = 64 };

        public override Material? material => ownMaterial;
        /// <summary>
        /// Makes one texture pixel one unit, so the borders and sizes in Data can be compared with
        /// vertex positions directly.
        /// </summary>
        public override float ResolutionScale => 1f;
        public override UISpriteData? GetSpriteData() => Data;
    }
}
