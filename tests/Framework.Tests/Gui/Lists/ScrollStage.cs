/*
 * Builds a scrolling list on a LayoutStage and drives it with simulated touch and wheel input.
 * Press, Move and Wheel send their events immediately, while Swipe spreads a gesture over frames.
 * For that, InFrame hands an action to Finger and steps the host, and Finger runs it early in that
 * frame's update. Fill has to come before touch gestures, because they are sent to the first
 * renderer.
 */
using System.Linq;

namespace Gloamcraft.Framework.Tests;

/// <summary>A list in a scrolling viewport of 300 by 200 pixels, with touch gestures.</summary>
internal sealed class ScrollStage : IDisposable
{
    private readonly LayoutStage stage = new();
    private readonly Finger finger;

    public ScrollStage(bool isPooled = true)
    {
        var cell = (NRenderer)stage.Show(
            """<Object><NGroup/><Object name="Cell"><Cell width="100" height="50"/></Object></Object>""")
            .FindChildByPath(["Cell"])!;
        List = GuiUtil.InstantiateNComponent<NScrollableList>(stage.Root, "List");
        List.RendererTemplate = cell;
        // Without padding the content has the full 300 by 200 pixels.
        List.ContentPaddingLeft = 0f;
        List.ContentPaddingRight = 0f;
        List.ContentPaddingTop = 0f;
        List.ContentPaddingBottom = 0f;
        List.Resize(300f, 200f);
        List.ReturnRenderersToPool = isPooled;
        finger = new SceneObject("Finger").AddComponent<Finger>();
        stage.Host.Step(frames: 2);
    }

    public NScrollableList List { get; }
    public NDraggableContentHolder Panel => List.MainPanel;
    public TestHost Host => stage.Host;

    /// <summary>
    /// The indexes are sorted because renderers need not be stored in item order. Renderers for the
    /// items 2, 0 and 1 give "0 1 2".
    /// </summary>
    public string Shown => string.Join(" ", List.Renderers.Select(cell => cell.Index).Order());

    public void Fill(int count) => List.DataProvider = Enumerable.Range(0, count).Select(i => (object)$"item {i}").ToList();

    public void Press(bool isDown)
    {
        var target = List.Renderers[0];
        target.Dispatch(MouseEvents.OnPress, new PressArgs(target, isDown, default, true, true));
    }

    /// <summary>Moves the finger by the given number of pixels in each frame, and then lifts it.</summary>
    public void Swipe(float step, int frames, int restingFrames = 0)
    {
        // The press is sent between frames, and each move and the lift get a frame of their own.
        // Five moves with two resting frames therefore take 5 + 2 + 1 = 8 frames.
        Press(true);
        for (var i = 0; i < frames; i++)
            InFrame(() => Move(step));
        // Lets the finger stay down without moving, so that the lift does not follow directly on
        // the last move.
        if (restingFrames > 0)
            Host.Step(frames: restingFrames);
        InFrame(() => Press(false));
    }

    public void Move(float y)
    {
        var target = List.Renderers[0];
        target.Dispatch(
            MouseEvents.OnDrag, new DragArgs(target, DragArgs.DragType.SwipeVertical, new Vector2(0f, y), default, true, true));
    }

    public void Wheel(float delta) => Panel.Dispatch(MouseEvents.OnScroll, new ScrollArgs(Panel, delta, true, true));

    public void Dispose() => stage.Dispose();

    /// <summary>Runs an action before the frame's updates, as input events do.</summary>
    private void InFrame(Action action)
    {
        finger.Next = action;
        Host.Step();
    }
}

/// <summary>
/// The low order makes this update run ahead of components with a higher one, so they see the input
/// in the same frame.
/// </summary>
[UpdateOrder(-1000)]
public sealed class Finger : Component
{
    public Action? Next { get; set; }

    protected override void EngineUpdate()
    {
        Next?.Invoke();
        // Cleared after the call, so an action runs in one frame only. An action that sets Next
        // itself would lose the new value here.
        Next = null;
    }
}
