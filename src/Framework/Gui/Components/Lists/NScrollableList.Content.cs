/*
 * Builds a list as a draggable panel with a scroll bar beside it, and switches both between the
 * axes. CreateContent sets up a vertical list, then UpdateOrientation limits movement to the
 * list's axis and lets TurnBar move a bar that is still on the other one. The panel's layout
 * offsets reserve the room for the bar, so both have to be turned together.
 */
namespace Gloamcraft.Framework;

/// <summary>Creates the parts of a new list, and rearranges them when the orientation changes.</summary>
public partial class NScrollableList
{
    /// <summary>Moves the renderer before its siblings, so that it gets pointer events first.</summary>
    public void MakeTheRendererTopmost(int index) => GetRendererForIndex(index)?.SetAsFirstSibling();

    protected override void CreateContent()
    {
        base.CreateContent();
        Resize(800f, 400f);
        useNewGaps = true;
        // A panel that is already alive is kept with its paddings and bar; just the size and
        // useNewGaps are set again.
        if (mainPanel.Alive())
            return;
        mainPanel = GuiUtil.InstantiateNComponent<NDraggableContentHolder>(this, nameof(NDraggableContentHolder));
        mainPanel.BoundsCalculationMode = NDraggableContentHolder.BoundsCalculation.ContentGroup;
        mainPanel.Clickable = true;
        mainPanel.DisableDragIfFits = true;
        SetLayout<NAbsoluteLayout>();
        SetMainPanelLayoutSettings();
        ContentPaddingRight = 10f;
        ContentPaddingLeft = 10f;
        ContentPaddingTop = 10f;
        ContentPaddingBottom = 10f;

        var bar = GuiUtil.InstantiateNComponent<NScrollBar>(this, NScrollBar.ObjectNameText);
        bar.Orientation = BarOrientation.Vertical;
        SetVerticalBarLayoutSettings(bar);
        // Replaces the 0 from SetMainPanelLayoutSettings. The bar must be vertical by now, since
        // its width is its thickness only then.
        mainPanel.LayoutSettings!.RightOffset.SetAbsolute(bar.Width);
        SceneObject.AddComponent<ScrollViewDynamicAddon>();
        orientation = Orientation.Vertical;
        UpdateOrientation();
        UpdateList();
    }

    private void SetMainPanelLayoutSettings()
    {
        var place = MainPanel.AddSettings<NLayoutSettings>();
        place.LeftOffset.SetAbsolute(0f);
        place.RightOffset.SetAbsolute(0f);
        place.TopOffset.SetAbsolute(0f);
        place.BottomOffset.SetAbsolute(0f);
    }

    private static void SetVerticalBarLayoutSettings(NScrollBar bar)
    {
        var place = bar.AddSettings<NLayoutSettings>();
        place.TopOffset.SetAbsolute(0f);
        place.BottomOffset.SetAbsolute(0f);
        place.RightOffset.SetAbsolute(0f);
        // Without a left offset the bar keeps its own width instead of being stretched across the
        // list.
        place.LeftOffset.SetInactive();
    }

    private void UpdateOrientation()
    {
        var content = MainPanel.ContentGroup!;
        var scale = disableSwipeScrolling ? 0f : 1f;
        MainPanel.MovementScale = IsHorizontal ? new Vector3(scale, 0f) : new Vector3(0f, scale);
        // The cross axis now has a movement scale of 0, so an offset left over from the other
        // orientation could not be dragged away.
        if (IsHorizontal)
            content.Y = 0f;
        else
            content.X = 0f;
        if (GetComponent<ScrollViewAddon>() is { } addon)
            TurnBar(addon);
        if (Layout.LayoutType == LayoutTypes.NoLayout)
            SetLayout<NAbsoluteLayout>();
    }

    /// <summary>Moves the scroll bar from one axis to the other.</summary>
    private void TurnBar(ScrollViewAddon addon)
    {
        // Takes the bar from the axis that is no longer used. After a turn that place is null, so
        // a repeated call does not rotate the layouts again.
        var bar = IsHorizontal ? addon.VerticalBar : addon.HorizontalBar;
        if (!bar.Alive())
            return;
        // The bar is rotated before the addon gets it, because the addon immediately reserves space for the bar's thickness.
        if (IsHorizontal)
            addon.VerticalBar = null;
        else
            addon.HorizontalBar = null;
        bar.Orientation = IsHorizontal ? BarOrientation.Horizontal : BarOrientation.Vertical;
        // The panel's settings turn with the bar's, so that the gap it leaves stays next to the
        // bar. Missing settings are skipped.
        foreach (var place in new[] { bar.LayoutSettings, MainPanel.LayoutSettings })
        {
            if (IsHorizontal)
                place?.RotateClockwise();
            else
                place?.RotateCounterClockwise();
        }

        if (IsHorizontal)
            addon.HorizontalBar = bar;
        else
            addon.VerticalBar = bar;
        ForceResize();
    }
}
