/*
 * Fills two scrollable text areas, one with 60 numbered paragraphs and one with long German and
 * Japanese lines, and turns the wheel over the first.
 */
using System.Linq;

namespace Gloamcraft.Gui.Scenes;

public sealed class LongText : GuiScene
{
    private NLongTextArea area = null!;

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f);
        area = Share(Add<NLongTextArea>(columns[0], "UIPrefabs/Common/TextArea"), 1f, 1f);
        var second = Share(Add<NLongTextArea>(columns[1], "UIPrefabs/Common/TextArea"), 1f, 1f);
        // The areas share the columns' space, so they are given their sizes before the long texts
        // are set.
        root.ForceResize();
        const string story = "A storybook by candle light: the wizard opened the door, and the skeletons fell apart like toys.";
        area.Text = string.Join("\n\n", Enumerable.Range(1, 60).Select(i => $"{i}. {story}"));
        second.Text = string.Join(
            "\n\n", Enumerable.Repeat($"{LongGerman} {LongGerman} {LongGerman}\n{Japanese}{Japanese}{Japanese}{Japanese}", 8));
    }

    protected override void Act(Hand hand)
    {
        hand.Wheel(area, -3f);
        // Scrolling towards the end makes the offset negative.
        Hand.Expect(area.CurrentContentOffset < 0f, "the wheel scrolls the text");
        hand.Look("scrolled");
    }
}
