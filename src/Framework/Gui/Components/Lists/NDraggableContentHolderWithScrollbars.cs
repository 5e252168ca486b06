/*
 * Builds a group in which a content holder leaves a strip free at the right and at the bottom for
 * one scroll bar each, all placed by offsets from the group's edges. ScrollViewAddon receives both
 * bars, and the caller gets the group, not the holder.
 */
namespace Gloamcraft.Framework;

/// <summary>Creates a scrollable viewport with two scroll bars.</summary>
public static class NDraggableContentHolderWithScrollbars
{
    public static NComponent CreateContent(NGroup parent, string objectName)
    {
        var group = GuiUtil.InstantiateNComponent<NGroup>(parent, objectName);
        group.SetLayout<NAbsoluteLayout>();
        var addon = group.SceneObject.AddComponent<ScrollViewAddon>();
        var holder = GuiUtil.InstantiateNComponent<NDraggableContentHolder>(group, nameof(NDraggableContentHolder));

        var horizontal = GuiUtil.InstantiateNComponent<NScrollBar>(group, "HorizontalScrollbar");
        addon.HorizontalBar = horizontal;
        horizontal.Orientation = BarOrientation.Horizontal;
        // Read after the bar is turned horizontal, when its height is its thickness. The strip for
        // the vertical bar gets the same value.
        var thickness = horizontal.Height;
        var place = horizontal.AddSettings<NLayoutSettings>();
        place.LeftOffset.SetAbsolute(0f);
        place.BottomOffset.SetAbsolute(0f);
        // Each bar stops short of the other's strip: at a thickness of 16, a corner of 16 by 16
        // stays free.
        place.RightOffset.SetAbsolute(thickness);

        var vertical = GuiUtil.InstantiateNComponent<NScrollBar>(group, "VerticalScrollbar");
        addon.VerticalBar = vertical;
        vertical.Orientation = BarOrientation.Vertical;
        place = vertical.AddSettings<NLayoutSettings>();
        place.TopOffset.SetAbsolute(0f);
        place.RightOffset.SetAbsolute(0f);
        place.BottomOffset.SetAbsolute(thickness);

        place = holder.AddSettings<NLayoutSettings>();
        place.LeftOffset.SetAbsolute(0f);
        place.TopOffset.SetAbsolute(0f);
        place.RightOffset.SetAbsolute(thickness);
        place.BottomOffset.SetAbsolute(thickness);
        group.Resize(800f, 400f);
        return group;
    }
}
