/*
 * Fills three scrollable lists with generated texts and checks wheel, flick, snapping, selection
 * and the jump to the end. Build creates them through List and keeps the long one and the cards
 * for Act; the grid is only shown. The script scrolls before it taps, because it also checks that
 * dragging has selected nothing.
 */
using System.Linq;
using Gloamcraft.Platform;

namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows a list of ten thousand rows, a grid, and a row of cards that snaps into place.</summary>
public sealed class LongList : GuiScene
{
    private NScrollableList rows = null!;
    private NScrollableList cards = null!;

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f);
        rows = List(columns[0], 10_000);
        rows.Gap = new Vector2(Pixels(8f), Pixels(8f));
        rows.DesiredRendererSize = new Vector2(Pixels(100f), Pixels(56f));
        var grid = List(columns[1], 1_000);
        grid.RenderersPerSecondaryAxis = 3;
        grid.Gap = new Vector2(Pixels(8f), Pixels(8f));
        cards = List(columns[1], 200);
        cards.ListOrientation = NScrollableList.Orientation.Horizontal;
        cards.DesiredRendererSize = new Vector2(Pixels(180f), Pixels(100f));
        cards.SnapToRenderers = true;
    }

    protected override void Act(Hand hand)
    {
        hand.Wheel(rows, -2f);
        Hand.Expect(rows.CurrentContentOffset < 0f, "the wheel scrolls down");
        hand.Drag(rows, 0f, -300f, 0.1);
        hand.Look("gliding");
        var before = rows.CurrentContentOffset;
        hand.Wait(60);
        // Nothing touches the list during these 60 frames, so a further way of more than 50 can
        // only come from the glide. Offsets fall as the list scrolls down.
        Hand.Expect(rows.CurrentContentOffset < before - 50f, "a flick glides on");
        hand.Drag(cards, -250f, 0f, 0.2);
        hand.Wait(90);
        // Gives the signed distance to the nearest multiple of card plus gap. With a step of 100,
        // an offset of 199 gives -1, where % would give 99 and fail the check.
        var besideACard = MathF.IEEERemainder(cards.CurrentContentOffset, cards.DesiredRendererSize.x + cards.Gap.x);
        Hand.Expect(Math.Abs(besideACard) < 1f, "the cards snap");
        Hand.Expect(-1, rows.SelectedIndex, "a drag selects nothing:");
        hand.Tap(rows.Renderers[1]);
        Hand.Expect(rows.SelectedIndex >= 0, "a tap selects");
        rows.ScrollToBottom(false);
        hand.Wait(2);
        // Indexes start at 0, so this is row 10,000.
        Hand.Expect(9_999, rows.LastFullyVisibleRendererIndex, "the last row");
        hand.Look("end");
    }

    private static NScrollableList List(NGroup parent, int count)
    {
        var list = Share(Add<NScrollableList>(parent, "UIPrefabs/Common/List"), 1f, 1f);
        list.RendererTemplate = Content.Load<SceneObject>("Scenes/Row")!.GetComponent<NRenderer>();
        string[] texts = [LongGerman, Arabic, Japanese];
        // Each seventh row gets a foreign text in turn: row 7 Arabic, row 14 Japanese, row 21
        // German.
        list.DataProvider = Enumerable.Range(1, count).Select(i => i % 7 == 0 ? $"{i} {texts[i / 7 % 3]}" : $"Row {i}").ToList();
        return list;
    }
}
