using System.IO;
using System.Linq;

namespace Gloamcraft.Platform.Tests;

public class PortraitTests
{
    private static readonly (string File, string Text)[] Files =
    [
        ("Meshes/Toy.xml",
            """<Mesh><Ball bone="Head" color="side" size="0.8"/><Box color="#00ff00" pos="0 5 0" size="9"/></Mesh>"""),
        ("Nod.xml", """<Clip><Curve bone="Head" moves="rotation" x="0 10"/></Clip>"""),
        ("Sky.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1">
              <rect width="1" height="1" fill="var(--tone, #000)"/>
            </svg>
            """),
        ("Toy.xml", """<Object><SkinnedRenderer mesh="Meshes/Toy"/><Object name="Head" pos="0 5 0"/></Object>"""),
        ("Card.xml", """
            <Portrait size="40 40" backdrop="Sky" tone="#0000ff" side="#ff0000">
              <Figure template="Toy" clip="Nod"/>
            </Portrait>
            """),
    ];

    [Fact]
    public void Portrait_shows_the_head_before_the_backdrop_without_ground_objects()
    {
        using var stage = new Stage(Files);
        Content.Load<Portrait>("Card")!.Paint();
        Content.Open(stage.ContentFolder);

        var pixels = Content.Load<Texture>("Card")!.Pixels;
        Assert.True(pixels[20 * 40 + 20] is { r: > 150, g: < 60, b: < 60 }, "the head");
        Assert.True(pixels[^1] is { r: < 40, g: < 40, b: > 200 }, "the backdrop");
        Assert.Empty(stage.Logged);
    }

    [Fact]
    public void Scene_of_a_portrait_is_drawn_behind_and_before_the_figures_and_colours_them()
    {
        using var stage = new Stage([.. Files, ("Spell.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 4 4">
              <rect display="var(--behind, inline)" width="4" height="4" fill="#0f0"/>
              <rect display="var(--front, none)" width="4" height="2" fill="#fff"/>
            </svg>
            """), ("Ice.xml", """
            <Portrait size="40 40" backdrop="Sky" scene="Spell" side="#ff0000" wash="#0000ff"><Figure template="Toy"/></Portrait>
            """)]);
        Content.Load<Portrait>("Ice")!.Paint();
        Content.Open(stage.ContentFolder);

        var pixels = Content.Load<Texture>("Ice")!.Pixels;
        Assert.True(pixels[30 * 40 + 20] is { r: > 240, g: > 240, b: > 240 }, "the front");
        Assert.True(pixels[16 * 40 + 20] is { r: < 120, g: < 120, b: > 60 }, $"the head {pixels[16 * 40 + 20]}");
        Assert.True(pixels[0] is { r: < 40, g: > 200, b: < 40 }, "what lies behind");
        Assert.Empty(stage.Logged);
    }

    [Theory]
    [InlineData("Meshes/Toy.xml", "0.8", "0.82", true)]
    [InlineData("Meshes/Toy.xml", "side", "#ffffff", true)]
    [InlineData("Nod.xml", "0 10", "0 20", true)]
    [InlineData("Sky.svg", "rect", "ellipse", true)]
    [InlineData("Card.xml", "#0000ff", "#0000aa", true)]
    [InlineData("Toy.xml", "<Object>", "<Object><ClipPlayer/>", false)]
    public void Content_check_reports_portraits_whose_sources_have_changed(string file,
        string old, string changed, bool isStale)
    {
        using var stage = new Stage(Files);
        Content.AddRule(Portrait.Check);
        Assert.Contains("game portraits", Content.Check().Single().ToString());
        Content.Load<Portrait>("Card")!.Paint();

        stage.Write(file, File.ReadAllText(Path.Combine(stage.ContentFolder, file)).Replace(old, changed));
        Content.Open(stage.ContentFolder);
        Assert.Equal(isStale, Content.Check().Any());
    }
}
