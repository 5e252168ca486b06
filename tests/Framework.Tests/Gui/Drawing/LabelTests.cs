/*
 * Checks how labels wrap, shrink, shorten, squeeze and decorate text, and that several scripts are
 * drawn. Most tests create a label with Add, which configures it, sets the text and runs a frame,
 * and then compare ProcessedText, the text after layout, with PrintedTextSize or PrintFontSize.
 * Tests with icons build a LabelZL by hand, since Add creates a plain NLabel. Sizes are chosen for
 * the font size 20 that Add sets, so changing it there shifts the expected ranges.
 */
using System.IO;
using System.Linq;
using Gloamcraft.Client;

namespace Gloamcraft.Framework.Tests;

public class LabelTests
{
    private const int Arabic = 130, Japanese = 65;

    /// <summary>
    /// The callback runs after the default font size is set, so it can override it, and before the
    /// text is set, so the first layout already uses its settings.
    /// </summary>
    private static UILabel Add(LayoutStage stage, string text, float width, float height, Action<UILabel>? change = null)
    {
        var sceneObject = new SceneObject("Label") { Layer = stage.Root.SceneObject.Layer };
        sceneObject.Transform.SetParent(stage.Root.Transform, false);
        var holder = sceneObject.AddComponent<NLabel>();
        holder.Resize(width, height);
        var label = holder.Label!;
        label.OriginalFontSize = 20;
        change?.Invoke(label);
        label.Text = text;
        stage.Host.Step();
        return label;
    }

    [Fact]
    public void Lines_wrap_at_words_and_long_words_are_broken()
    {
        using var stage = new LayoutStage();
        var label = Add(stage, "one two three", 80f, 100f);
        Assert.Equal("one two\nthree", label.ProcessedText);
        Assert.False(label.LastTextDidNotFit);
        // Read back without another step: a new text has to be laid out by the time ProcessedText
        // is asked for.
        label.Text = "Donaudampfschiff";
        Assert.Matches("^Donau\\w*\n\\w+(\n\\w+)?$", label.ProcessedText);
        // A zero-width space may or may not remain in the result, but it must not cost a visible
        // letter.
        label.Text = "a\u200Bb";
        Assert.Equal("ab", label.ProcessedText.Replace("\u200B", ""));
    }

    [Fact]
    public void Text_that_does_not_fit_is_shrunk_or_shortened()
    {
        using var stage = new LayoutStage();
        const string text = "A text that is much too long:";
        var cut = Add(stage, text, 100f, 20f, label =>
        {
            label.ClipWithThreeDots = true;
            label.MaxLineCount = 1;
        });
        Assert.True(cut.LastTextDidNotFit);
        // The final colon survives the cut and takes the place of the third dot.
        Assert.EndsWith("..:", cut.ProcessedText);
        Assert.StartsWith("A text", cut.ProcessedText);
        Assert.InRange(cut.PrintedTextSize.x, 60f, 100f);
        var shrunk = Add(stage, text, 130f, 20f, label =>
        {
            label.FontSizeShrinkingAllowed = true;
            label.MaxLineCount = 1;
        });
        Assert.Equal(text, shrunk.ProcessedText);
        // The font has to end up smaller than the 20 that Add sets, with no text lost.
        Assert.InRange(shrunk.PrintFontSize, 8, 18);
        Assert.InRange(shrunk.PrintedTextSize.x, 60f, 130f);
    }

    [Fact]
    public void Emoji_are_never_split()
    {
        using var stage = new LayoutStage();
        // Apart from the first, these consist of several code points: a skin tone, a variation
        // selector, a flag pair, a joined family and a keycap. Cutting inside one would leave a
        // fragment.
        string[] emoji = ["😀", "👋🏽", "❤️", "🇻🇳", "👨‍👩‍👧", "1️⃣"];
        // Steps through many widths so that the line break and the cut fall at different places in
        // the sequence.
        for (var width = 20f; width < 200f; width += 9f)
        {
            var label = Add(stage, string.Concat(emoji), width, 40f, label =>
            {
                label.ClipWithThreeDots = true;
                label.MaxLineCount = 2;
                label.TextCase = UILabel.Case.Uppercase;
            });
            // Takes out whole emoji. What remains may be line breaks and dots; anything else is a
            // piece of a split emoji.
            var left = emoji.Aggregate(label.ProcessedText, (text, each) => text.Replace(each, ""));
            Assert.Equal("", left.Replace("\n", "").Replace(".", ""));
        }
    }

    [Fact]
    public void Text_is_shortened_instead_of_shrunk_below_the_smallest_font_size()
    {
        using var stage = new LayoutStage();
        var label = Add(stage, "Donaudampfschifffahrtsgesellschaft", 150f, 20f, label =>
        {
            label.FontSizeShrinkingAllowed = true;
            label.SmallestFontSize = 16;
            label.ClipWithThreeDots = true;
        });
        // Shrinking stops at 16, and as the word is still too wide for one line at that size, the
        // dots take over.
        Assert.Equal(16, label.PrintFontSize);
        Assert.Matches("^Donau\\w+[.]{3}$", label.ProcessedText);

        // If there is room for more lines, no text is cut off.
        label.MyComponent.Resize(150f, 60f);
        // A height of 60 has room for three lines at size 16, so the word is broken instead of
        // cut. The new size is processed here without a step.
        label.ProcessTextImmediately();
        Assert.Equal(16, label.PrintFontSize);
        Assert.Equal("Donaudampfschifffahrtsgesellschaft", label.ProcessedText!.Replace("\n", ""));
        Assert.False(label.LastTextDidNotFit);
    }

    [Theory]
    [InlineData("[ff0000]red[-] [b]bold[/b]")]
    [InlineData("[player] [abcde][abcd]][[x]")]
    [InlineData("{G} {0} {} {D}")]
    public void Plain_text_of_players_is_not_interpreted_as_tags(string text)
    {
        using var stage = new LayoutStage();
        // This label does not interpret tags at all and serves as the reference: escaped text read
        // with tags enabled must give as many vertices and the same printed size.
        var plain = Add(stage, text, 600f, 40f, label => label.SupportEncoding = false);
        var read = Add(stage, GuiUtil.AsPlainText(text), 600f, 40f);
        Assert.Equal(plain.Geometry.verts.size, read.Geometry.verts.size);
        Assert.Equal(plain.PrintedTextSize, read.PrintedTextSize);
        // White throughout proves that no color tag took effect. Entries of the buffer beyond size
        // are not part of the text.
        Assert.All(read.Geometry.cols.buffer!.Take(read.Geometry.cols.size), color => Assert.Equal(Color32.White, color));

        var holder = new SceneObject("Label") { Layer = stage.Root.SceneObject.Layer };
        holder.Transform.SetParent(stage.Root.Transform, false);
        // LabelZL turns placeholders such as {G} into icons, so escaped text must leave its list
        // empty.
        var withIcons = holder.AddComponent<NGroup>().SetWidget<LabelZL>()!;
        withIcons.Text = GuiUtil.AsPlainText(text);
        Assert.Empty(withIcons.Placeholders!);

        plain.ClipWithThreeDots = true;
        // Too small for the text, which makes the label shorten it; the tooltip then offers the
        // full text, escaped because a tooltip reads tags too.
        plain.MyComponent.Resize(20f, 20f);
        plain.ProcessTextImmediately();
        Assert.Equal(GuiUtil.AsPlainText(text), plain.MyComponent.TooltipText);
    }

    [Fact]
    public void Squeezing_of_letters_terminates()
    {
        using var stage = new LayoutStage();
        var before = FontSettings.Instance;
        // Creating settings makes them the current ones, so the object itself is not needed. The
        // finally block puts the previous instance back through reflection, or later tests would
        // lay out text with compression.
        _ = new Squeezing();
        try
        {
            // These widths range from far too narrow to ample. Nothing is asserted, as the layout
            // just has to return.
            foreach (var width in (float[])[20f, 60f, 90f, 100f, 110f, 200f])
                Add(stage, "Squeeze this line", width, 20f, label => label.MaxLineCount = 1);
            var label = Add(stage, "Squeeze this line", 140f, 20f, label => label.MaxLineCount = 1);
            Assert.Equal("Squeeze this line", label.ProcessedText);
            // At 140 the whole line fits by moving the letters closer together, so it fills nearly
            // the full width.
            Assert.InRange(label.PrintedTextSize.x, 130f, 141f);
        }
        finally
        {
            typeof(NSettings<FontSettings>).GetField(
                "instance", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Static)!
                .SetValue(null, before);
        }
    }

    private sealed class Squeezing : FontSettingsZL
    {
        public Squeezing() => HorizontalCompressionLimit = 0.7f;
    }

    [Fact]
    public void Label_can_take_the_size_of_its_text()
    {
        using var stage = new LayoutStage();
        var label = Add(stage, "one\ntwo", 10f, 10f, label => label.FitToTextHorizontally = label.FitToTextVertically = true);
        // Two lines at font size 20 make 40, and the third line added below makes 60. The given
        // size of 10 x 10 has no influence.
        Assert.Equal(40f, label.MyComponent.Height);
        Assert.InRange(label.MyComponent.Width, 30f, 50f);
        label.Text = "one\ntwo\nthree and four";
        // The holder takes its new size during a step, unlike ProcessedText, which other tests
        // read at once.
        stage.Host.Step();
        Assert.Equal(60f, label.MyComponent.Height);
        Assert.InRange(label.MyComponent.Width, 110f, 150f);
    }

    [Theory]
    [InlineData("{99999999999999999999}", "{99999999999999999999}")]
    [InlineData("[ff0000]red[-] [b]bold[/b]", "[ff0000]red[-] [b]bold[/b]")]
    [InlineData("[not a tag]", "[not a tag]")]
    public void Invalid_placeholders_and_tags_are_shown_as_text(string text, string processed)
    {
        using var stage = new LayoutStage();
        // The number in the first row is larger than a 64-bit integer can hold, so parsing it must
        // fail quietly. Valid tags also stay in ProcessedText, as the second row shows.
        var label = Add(stage, text, 600f, 100f, label => label.UsesPlaceholders = true);
        Assert.Equal(processed, label.ProcessedText);
        Assert.True(label.Geometry.hasVertices);
    }

    [Fact]
    public void Icons_replace_placeholders_in_a_text()
    {
        using var stage = new LayoutStage();
        var sceneObject = new SceneObject("Label") { Layer = stage.Root.SceneObject.Layer };
        sceneObject.Transform.SetParent(stage.Root.Transform, false);
        var holder = sceneObject.AddComponent<NGroup>();
        holder.Resize(300f, 40f);
        var label = holder.SetWidget<LabelZL>()!;
        label.OriginalFontSize = 20;
        label.pivot = Pivot.Left;
        label.Text = "10{G} 5{D} 3{G}";
        stage.Host.Step(frames: 2);
        // The placeholders are numbered in the order of the table of icons, in which gems come first.
        Assert.Equal("10{1} 5{0} 3{2}", label.ProcessedText);
        var gaps = label.Placeholders!;
        Assert.Equal(3, gaps.Count);
        // X follows the position in the text while the index follows the table: the first {G} is
        // gap 1, {D} is gap 0 and the last {G} is gap 2.
        Assert.True(gaps[1].X < gaps[0].X && gaps[0].X < gaps[2].X);
        Assert.All(gaps, gap => Assert.True(gap.Content!.Visible && gap.Content.Width > 15f && gap.Content.Height == 30f));
        label.Text = "none";
        stage.Host.Step();
        // A text without placeholders must drop the gaps of the previous one.
        Assert.Empty(label.Placeholders!);
    }

    [DisplayFact]
    public void German_Arabic_and_Japanese_texts_are_drawn()
    {
        using var stage = new LayoutStage(mode: HostMode.Hidden);
        Add(stage, "Übergrößenträger – [ffb45e]„Zauberer“[-] [b]kämpfen[/b]", 700f, 60f, Large);
        // The language is switched before the next label is created, so that its text is laid out
        // under that language.
        LanguageUtil.SetCachedLanguageId(Arabic);
        Add(stage, "مرحبا بالعالم، هذه لعبة سحر", 700f, 60f, Large).MyComponent.MoveTo(0f, 80f);
        LanguageUtil.SetCachedLanguageId(Japanese);
        Add(stage, "魔法使いと三本の道、そして夕暮れの戦い。長い文は途中で折り返す。", 700f, 140f, Large).MyComponent.MoveTo(0f, 160f);
        stage.Host.Step(frames: 2);
        // Set the variable PICTURES to a folder to keep the picture for inspection.
        if (Environment.GetEnvironmentVariable("PICTURES") is { } folder)
            stage.Host.Save(Path.Combine(folder, "scripts.png"));
        var pixels = Screen.Target.ReadPixels();
        foreach (var line in (int[])[0, 80, 160])
        {
            var lit = 0;
            for (var y = line; y < line + 60; y++)
            {
                for (var x = 0; x < 700; x++)
                    lit += pixels[(Screen.Height - 1 - y) * Screen.Width + x].g > 128 ? 1 : 0;
            }
            // Out of 700 * 60 = 42000 pixels, too few lit ones mean missing letters and too many
            // mean filled blocks.
            Assert.InRange(lit, 1000, 15000);
        }

        static void Large(UILabel label) => label.OriginalFontSize = 36;
    }
}
