/*
 * Lays out small groups described in a compact notation and compares each child's place and size
 * with exact numbers. For each row of Layouts, the theory turns the lines into markup with Child,
 * shows the group, resizes it to 430 x 200 and reads the result back with Places. Two further
 * tests cover nested groups, backgrounds and changes too small to matter. Positions are measured
 * from the group's top left corner, with y growing downwards.
 */
using System.Globalization;

namespace Gloamcraft.Framework.Tests;

public sealed class LayoutTests : IDisposable
{
    private readonly LayoutStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Groups of 430 x 200 with the children a, b and c, and each child's expected position and size as "x y w h".
    /// </summary>
    public static TheoryData<string, string, string> Layouts => new()
    {
        {
            "without offsets a child keeps its size in the middle of the content",
            "<NGroup contentPaddingLeft='30' contentPaddingTop='20'/><NAbsoluteLayout/>",
            "a:100x40 => 180 90 100 40"
        },
        {
            "two edges give the size, one edge or the middle only the place",
            "<NGroup/><NAbsoluteLayout/>",
            """
            a:100x40 NLayoutSettings LeftOffset='10' RightOffset='10' BottomOffset='25%' => 10 110 410 40
            b:100x40 NLayoutSettings RightOffset='20' CenterVerticalOffset='-5' => 310 75 100 40
            """
        },
        {
            "an aspect ratio gives the free dimension, anchored where offsets say",
            "<NGroup contentPaddingRight='130' contentPaddingBottom='100'/><NAbsoluteLayout/>",
            """
            a:50x50 NLayoutSettings LeftOffset='10' RightOffset='10' AspectRatio='2' => 10 -20 280 140
            b:50x50 NLayoutSettings LeftOffset='10' RightOffset='10' BottomOffset='0' AspectRatio='2' => 10 -40 280 140
            c:50x50 NLayoutSettings TopOffset='0' BottomOffset='0' RightOffset='0' AspectRatio='0.5' => 250 0 50 100
            """
        },
        {
            "a background-like child covers the group, an excluded one stays",
            "<NGroup contentPaddingLeft='30' contentPaddingTop='20'/><NAbsoluteLayout/>",
            """
            a:50x50 NLayoutSettings shouldLayoutLikeBackground='true' => 0 0 430 200
            b:50x50 - includeInLayout='false' => 0 0 50 50
            """
        },
        {
            "shares of what gaps and fixed widths leave",
            "<NGroup/><NHorizontalLayout horizontalGap='10'/>",
            """
            a:50x50 NRelativeSettings Width='100%' Height='100%' => 0 0 102.5 200
            b:50x50 NRelativeSettings Width='200%' => 112.5 0 205 50
            c:50x50 NRelativeSettings Width='100%' Height='25%' => 327.5 0 102.5 50
            """
        },
        {
            "a row that overflows moves out to the left when it is aligned right; children align across",
            "<NGroup/><NHorizontalLayout horizontalAlign='Right' verticalAlign='Center'/>",
            """
            a:300x50 => -70 75 300 50
            b:200x100 NRelativeSettings Width='100%' => 230 50 0 100
            c:200x100 => 230 50 200 100
            """
        },
        {
            "the tallest child gives the cross size, relative heights do not count",
            "<NGroup/><NHorizontalLayout maxAbsoluteHeightStrategy='JustChildren' verticalAlign='Bottom' reverseSort='true'/>",
            """
            a:10x50 => 80 30 10 50
            b:20x20 NRelativeSettings Height='80' => 60 0 20 80
            c:60x20 NRelativeSettings Height='50%' => 0 40 60 40
            """
        },
        {
            "a height from the layout and an aspect ratio give the width of the slot",
            "<NGroup contentPaddingTop='150'/><NHorizontalLayout/>",
            """
            a:10x10 NRelativeSettings Height='100%' AspectRatio='2' => 0 150 100 50
            b:10x10 NRelativeSettings Width='100%' => 100 150 330 10
            """
        },
        {
            "a column does the same with the axes swapped",
            "<NGroup contentPaddingLeft='30'/>"
            + "<NVerticalLayout verticalGap='20' verticallAlign='Center' horizontalAlign='Right'/>",
            """
            a:100x40 => 330 20 100 40
            b:50x60 NRelativeSettings Width='50%' => 230 80 200 60
            c:50x20 NLayoutSettings LeftOffset='5' => 385 160 50 20
            """
        },
        {
            "every child fills its ratio of the content",
            "<NGroup contentPaddingLeft='30'/><NFillAllLayout/>",
            """
            a:10x10 => 30 0 400 200
            b:10x10 NFillAllLayoutSettings widthRatio='0.5' heightRatio='0.25' => 30 0 200 50
            c:10x10 NLayoutSettings TopOffset='15' => 30 15 400 200
            """
        },
    };

    /// <summary>
    /// The outer group has no layout, so nothing sizes Free from above. Free must still run its own
    /// layout, which makes Inner 200 - 5 - 5 = 190 wide.
    /// </summary>
    [Fact]
    public void Group_outside_a_layout_still_places_its_own_children()
    {
        var shown = stage.Show("""
            <Object>
              <NGroup width="400" height="300"/>
              <Object name="Free">
                <NGroup width="200" height="100"/><NAbsoluteLayout/>
                <Object name="Inner"><NGroup width="10" height="10"/><NLayoutSettings LeftOffset="5" RightOffset="5"/></Object>
              </Object>
            </Object>
            """);
        Assert.Equal(190f, shown.FindChildByPath(["Free", "Inner"])!.Width);
    }

    [Theory]
    [MemberData(nameof(Layouts))]
    public void Layouts_place_children_exactly(string rule, string group, string children)
    {
        var content = "";
        var expected = new List<string>();
        foreach (var line in children.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            // The left half describes the child and the right half its expected place. "a:100x40
            // => 180 90 100 40" yields the expected text "a 180 90 100 40", the form that Places
            // returns. Trim also removes a carriage return left by the split.
            var halves = line.Trim().Split(" => ");
            expected.Add(halves[0][0] + " " + halves[1]);
            content += Child(halves[0]);
        }
        var shown = stage.Show($"<Object>{group}{content}</Object>");
        shown.Resize(430, 200);
        // Some of the sums: centred in the padded content, a child is at 30 + (400 - 100) / 2 =
        // 180 and 20 + (180 - 40) / 2 = 90. A row of 300 + 200 aligned right in 430 starts at -70,
        // and the relative child between them gets a width of 0. In the column, 40 + 60 + 20 plus
        // two gaps of 20 make 160, so it starts at (200 - 160) / 2 = 20.
        Assert.Equal(expected, Places(shown));
        // The rule only names the case in the test results. This check is its sole use in the
        // code.
        Assert.NotEmpty(rule);
        // A second pass at the same size must give the same places, so a layout may not build on
        // its previous results. The plain Resize would not do, since it skips sizes that are about
        // equal.
        shown.ResizeThatIgnoresApproximatelyChecks(430, 200);
        Assert.Equal(expected, Places(shown));
    }

    [Fact]
    public void Nested_groups_and_the_background_are_resized_in_the_same_call()
    {
        var shown = stage.Show("""
            <Object name="Outer">
              <NGroup background="@Back" contentPaddingLeft="10"/><NFillAllLayout/>
              <Object name="Inner"><NGroup/><NHorizontalLayout/>
                <Object name="Leaf"><NGroup/><NRelativeSettings Width="100%" Height="100%"/></Object>
              </Object>
              <Object name="Back"><NGroup/><NLayoutSettings LeftOffset="-5" RightOffset="-5"/></Object>
            </Object>
            """);
        shown.Resize(300, 100);
        // Inner fills the content, 300 less the padding of 10. The background ignores the padding
        // and is widened by its offsets of -5 on both sides: 300 + 10 = 310.
        Assert.Equal(["I 10 0 290 100", "B -5 0 310 100"], Places(shown));
        Assert.Equal(["L 0 0 290 100"], Places(shown.FindChildByPath(["inner"])!));

        var passes = 0;
        var leaf = shown.FindChildByPath(["Inner", "Leaf"])!;
        // Counts how often the leaf is moved, to show that an equal size and a padding change of
        // 0.00001 do not lay out the tree again.
        leaf.OnMoved += () => passes++;
        shown.Resize(300, 100);
        shown.ContentPaddingLeft = 10.00001f;
        Assert.Equal(0, passes);
        shown.ContentWidth = 100;
        // The content width excludes the padding, so the group becomes 100 + 10 = 110 wide, and
        // the leaf gets the 100.
        Assert.Equal(110, shown.Width);
        Assert.Equal(100, leaf.Width);
    }

    /// <summary>
    /// Turns text such as "b:50x50 NLayoutSettings TopOffset='0'" into an object named b with that
    /// settings component. A "-" in place of the settings name puts the attributes on the
    /// NComponent itself.
    /// </summary>
    private static string Child(string text)
    {
        // The limit of 3 keeps the attributes together in the last part, although they contain
        // spaces. A settings name must therefore be followed by at least one attribute.
        var parts = text.Split(' ', 3);
        var size = parts[0][2..].Split('x');
        var component = parts.Length > 1 && parts[1] == "-" ? parts[2] : "";
        var settings = parts.Length > 1 && parts[1] != "-" ? $"<{parts[1]} {parts[2]}/>" : "";
        return $"<Object name='{parts[0][0]}'><NComponent width='{size[0]}' height='{size[1]}' {component}/>{settings}</Object>";
    }

    private static List<string> Places(NComponent group)
    {
        var result = new List<string>();
        foreach (var child in group.NTransform)
        {
            // The invariant culture keeps the decimal point, so 102.5 matches the expected text on
            // systems that write a comma. Only the first letter of the name is used, so the
            // children need different ones.
            result.Add(string.Create(CultureInfo.InvariantCulture,
                $"{child.Name[0]} {Round(child.X)} {Round(child.Y)} {Round(child.Width)} {Round(child.Height)}"));
        }
        return result;
    }

    /// <summary>
    /// Rounding hides small float errors, and adding 0.0 turns a negative zero into zero, which
    /// would be printed as "-0".
    /// </summary>
    private static double Round(float value) => Math.Round(value, 3) + 0.0;
}
