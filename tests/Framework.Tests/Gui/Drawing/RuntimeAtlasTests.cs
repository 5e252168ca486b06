/*
 * Checks the rectangle packer and the atlases that collect pictures while the program runs.
 * Packing is tested on plain numbers, the atlases by drawing small pictures into them and reading
 * the pixels back. Picture, Top and Bottom generate pictures named after their index, whose upper
 * color identifies them, and AssertPixels finds them again by that name. The atlas test is one
 * sequence: fill, release, lose the texture, and refill.
 */
using System.Linq;
using Heuristic = Gloamcraft.Framework.TexturePacker.FreeRectChoiceHeuristic;

namespace Gloamcraft.Framework.Tests;

public class RuntimeAtlasTests
{
    [Theory]
    [InlineData(Heuristic.RectBestShortSideFit)]
    [InlineData(Heuristic.RectBestLongSideFit)]
    [InlineData(Heuristic.RectBestAreaFit)]
    [InlineData(Heuristic.RectBottomLeftRule)]
    [InlineData(Heuristic.RectContactPointRule)]
    public void Packed_rectangles_keep_their_order_and_never_overlap(Heuristic heuristic)
    {
        var packer = new TexturePacker(128, 128, false);
        // Gives widths from 5 to 21 and heights from 4 to 22 in a fixed mixed order, so a failure
        // can be repeated.
        var sizes = Enumerable.Range(0, 40).Select(i => new Rect(0f, 0f, 5 + i * 7 % 17, 4 + i * 5 % 19)).ToList();
        // Passes a copy, so that sizes stays intact for the comparison by index below.
        var places = packer.Insert([.. sizes], heuristic)!;
        for (var i = 0; i < places.Count; i++)
        {
            Assert.Equal((sizes[i].width, sizes[i].height), (places[i].width, places[i].height));
            Assert.True(places[i].XMax <= 128f && places[i].YMax <= 128f);
            for (var j = 0; j < i; j++)
                Assert.False(places[i].Overlaps(places[j]), $"{i} and {j}");
        }
        // One unit wider than the texture, so nothing is placed, and the occupancy checked next
        // must not have changed.
        Assert.Null(packer.Insert([new Rect(0f, 0f, 129f, 1f)], heuristic));
        Assert.Equal(sizes.Sum(size => size.width * size.height) / (128f * 128f), packer.Occupancy, 0.0001f);
    }

    [Theory]
    [InlineData(5, 512, 128)]
    [InlineData(10, 512, 256)]
    public void Grid_atlas_has_the_minimum_size_for_its_cells(int count, float width, float height) =>
        Assert.Equal(new Vector2(width, height), GridAtlas.GetMinimumTextureSize(count, new Vector2(64f, 64f), 512f));

    [DisplayTheory]
    [InlineData(false)]
    [InlineData(true)]
    public void Pictures_keep_their_pixels_while_the_atlas_grows(bool packed)
    {
        using var stage = new LayoutStage(mode: HostMode.Hidden);
        DynamicAtlas atlas = packed
            ? new AbsoluteAtlas("Test", new Vector2(256f, 256f), new Vector2(16f, 16f))
            : new GridAtlas("Test", new Vector2(64f, 64f), new Vector2(8f, 8f), 1);
        for (var i = 0; i < 9; i++)
            Assert.True(atlas.Acquire(Picture(i)));
        Assert.Equal(9, atlas.UsedSpriteCount);
        for (var i = 0; i < 9; i++)
            AssertPixels(i);

        // Unused pictures are replaced by new ones. A picture that is used again before that is not drawn again.
        atlas.Release("4");
        Assert.Equal(8, atlas.UsedSpriteCount);
        Assert.True(atlas.AcquireByName("4"));
        // A name that was never acquired is reported as false, and the caller then has to supply
        // the texture.
        Assert.False(atlas.AcquireByName("40"));

        var target = (RenderTarget)atlas.AtlasTexture!;
        // Simulates the loss of the texture's contents. The atlas must report it once and forget
        // its sprites, since their pixels are gone; that is why picture 4 has to be acquired with
        // its texture again.
        target.Release();
        var losses = 0;
        atlas.Subscribe(DynamicAtlas.TextureLost, () => losses++);
        stage.Host.Step(frames: 2);
        Assert.Equal((1, 0), (losses, atlas.UsedSpriteCount));
        Assert.False(atlas.AcquireByName("4"));
        Assert.True(atlas.Acquire(Picture(4)));
        AssertPixels(4);
        atlas.Destroy();

        void AssertPixels(int i)
        {
            var sprite = atlas.UIAtlas.GetSprite(i.ToString())!;
            var texture = (RenderTarget)atlas.AtlasTexture!;
            var pixels = texture.ReadPixels();
            foreach (var (x, y, color) in new[] { (0, 0, Top(i)), (7, 0, Top(i)), (0, 7, Bottom), (7, 7, Bottom) })
                Assert.Equal(color, pixels[(texture.Height - 1 - sprite.y - y) * texture.Width + sprite.x + x]);
        }
    }

    private static readonly Color32 Bottom = new(10, 200, 30);

    /// <summary>
    /// The red value stays within a byte for the indices used, up to 20 * 8 = 160.
    /// </summary>
    private static Color32 Top(int i) => new((byte)(20 * i), 0, 255);

    private static Texture Picture(int i)
    {
        var texture = new Texture(8, 8, i.ToString());
        // Pixels start with the bottom row, so the first 32 are the lower four rows of eight.
        texture.SetPixels(Enumerable.Range(0, 64).Select(pixel => pixel < 32 ? Bottom : Top(i)).ToArray());
        return texture;
    }
}
