/*
 * Builds and animates the list that belongs to an NDropDownMenu. ShowPopup creates the popup under
 * the popup holder, stores the menu, and then runs Place, SetupList and Expand in that order; all
 * three read the menu, so it must be set first. Positions are computed in screen coordinates and
 * shifted by Origin just before they are applied. A click on an item writes its index to the menu
 * and closes the top popup, and EngineDestroy then marks the menu as closed.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// The open list of a drop-down menu. It is placed below the header, above it when there is no room below, or in the middle when
/// neither fits.
/// </summary>
public class NPopupForDropDown : NGroup
{
    private const float OpenAnimationDuration = 0.3f;
    private const float PopupMinAlpha = 0f;
    private const float PopupMaxAlpha = 1f;

    /// <summary>
    /// Lower limits for an item, applied in ItemSize whatever size the menu asks for.
    /// </summary>
    private static readonly Dimension MinItemHeight = new(54f, 5.4f);
    private static readonly Dimension MinItemWidth = new(200f, 22f);

    [Authored] private NScrollableList? scrollableList;
    [Authored] private NScrollBar? scrollBar;

    /// <summary>An invisible group over the menu's header. A click on it closes the popup.</summary>
    [Authored] private NGroup? dropDownButtonCover;

    public NScrollableList ScrollableList => scrollableList!;
    public NScrollBar? ScrollBar => scrollBar.OrNull();
    /// <summary>
    /// Null until ShowPopup assigns it, although the type says otherwise. EngineDestroy therefore
    /// checks it with Alive.
    /// </summary>
    public NDropDownMenu DropDownMenu { get; private set; } = null!;

    protected virtual int CurrentlySelectedDataIndex
    {
        get => DropDownMenu.CurrentlySelectedDataIndex;
        set => DropDownMenu.CurrentlySelectedDataIndex = value;
    }

    /// <summary>
    /// The position in the shown list. It equals the data index here; a subclass that fills the
    /// list differently in SetupListDataProvider can translate between the two in this property.
    /// </summary>
    protected virtual int CurrentlySelectedInList
    {
        get => CurrentlySelectedDataIndex;
        set => CurrentlySelectedDataIndex = value;
    }

    /// <summary>
    /// Falls back to the size of the whole menu when it has no separate header.
    /// </summary>
    private Vector2 HeaderSize => DropDownMenu.ListHeader is { } header
        ? new Vector2(header.Width, header.Height)
        : new Vector2(DropDownMenu.Width, DropDownMenu.Height);

    private Vector2 ItemSize => new(
        MathF.Max(DropDownMenu.DesiredListRendererSize.x, MinItemWidth),
        MathF.Max(DropDownMenu.DesiredListRendererSize.y, MinItemHeight));

    private float ListHeight
    {
        get
        {
            // The full height is n items plus n - 1 gaps: 4 items of 60 with a gap of 5 give 4 *
            // 60 + 3 * 5 = 255. Zero items are handled apart, because the formula would give minus
            // one gap. In a browser a limit of 3 makes a list of 10 items as high as 3.
            var count = DropDownMenu.DataProvider?.Count ?? 0;
            if (PlatformInfo.IsWebGL && DropDownMenu.NumberOfRenderersVisibleOnWeb > 0)
                count = Math.Min(count, DropDownMenu.NumberOfRenderersVisibleOnWeb);
            return count == 0 ? 0f : count * ItemSize.y + (count - 1) * DropDownMenu.ListRendererGap.y;
        }
    }

    public static NPopupForDropDown ShowPopup(NDropDownMenu menu)
    {
        var popup = GuiUtil.InstantiateNComponent(
            PopupManager.Instance.PopupHolder, SkinSettings.Instance.PopupForDropDownPath ?? "")
            as NPopupForDropDown ?? throw new InvalidOperationException("Could not instantiate NPopupForDropDown");
        PopupManager.Instance.OpenPopup(popup);
        popup.ForceResize();
        popup.DropDownMenu = menu;
        popup.Place();
        popup.SetupList();
        popup.Expand();
        return popup;
    }

    protected virtual void SetupListDataProvider() => ScrollableList.DataProvider = DropDownMenu.DataProvider;

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        // Must be reset whichever way the popup was closed, so that the next click on the header opens it again.
        if (DropDownMenu.Alive())
            DropDownMenu.DroppedDown = false;
    }

    /// <summary>
    /// The origin of the popup's coordinates on the screen. It differs from the corner of the screen, because the popup's parent
    /// has a margin.
    /// </summary>
    private Vector2 Origin => Transform.ScreenPosition();

    private void Place()
    {
        var header = HeaderSize;
        var at = DropDownMenu.Transform.ScreenPosition();
        var origin = Origin;
        // The cover takes the size and place of the header. Subtracting the origin turns the
        // screen position into one relative to the popup.
        dropDownButtonCover!.Resize(header.x, header.y);
        dropDownButtonCover.MoveTo(at - origin);
        // The list is at least as wide as the header. Its height starts at 0, because Slide
        // animates it to the final value.
        var width = MathF.Max(header.x, ItemSize.x);
        ScrollableList.Resize(width, 0f);
        // Centres the list on the header and then keeps it on the screen. For a header of width
        // 100 at x = 700, a list of width 200 and a screen of width 800, the centred x is 650,
        // which is clamped to 600.
        ScrollableList.MoveTo(
            Scalar.Clamp(at.x + (header.x - width) * 0.5f, 0f, Screen.Width - width) - origin.x, at.y - origin.y);
        if (!Scalar.Approximately(DropDownMenu.ZPositionOfPopupForDropDown, NDropDownMenu.IgnoreZValue))
            Z = DropDownMenu.ZPositionOfPopupForDropDown;
    }

    private void SetupList()
    {
        var list = ScrollableList;
        // A menu without a template leaves the renderer that the popup's list already has.
        list.RendererTemplate = DropDownMenu.ListRendererTemplate ?? list.RendererTemplate;
        list.DesiredRendererSize = ItemSize;
        list.Gap = DropDownMenu.ListRendererGap;
        SetupListDataProvider();
        list.SelectedIndex = CurrentlySelectedInList;
        SafeSubscribe(list, NBaseList.ItemRendererClicked, OnItemClicked);
        SafeSubscribe(list, NBaseList.ItemRendererPressed, () =>
            GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.TabPressSound));
        SafeSubscribe(dropDownButtonCover!, MouseEvents.OnClick, () => PopupManager.Instance.CloseTopPopup());
    }

    private void Expand()
    {
        GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.DropDownListDownReleaseSound);
        ScrollableList.Alpha = PopupMaxAlpha;
        dropDownButtonCover!.Alpha = PopupMinAlpha;
        // Screen y grows downwards. On a screen 600 high with a header 50 high, a list of 200
        // under a header at 300 ends at 550 and opens below. With the header at 450 it would end
        // at 700, so it opens above, from 450 up to 250. A list of 500 with the header at 300 fits
        // neither way and is centred at y = 50.
        var top = DropDownMenu.Transform.ScreenPosition().y;
        var header = HeaderSize.y;
        var height = ListHeight;
        if (Screen.Height > top + header + height)
        {
            Slide(top + header, top + header, height, 0f);
        }
        else if (top - height > 0f)
        {
            // Position and height run linearly over the same time, so the bottom edge stays at the
            // top of the header while the list grows upwards.
            Slide(top, top - height, height, 0f);
        }
        else
        {
            // Limiting the height to the screen keeps the centred position from becoming negative.
            var fitting = MathF.Min(height, Screen.Height);
            Slide(top, (Screen.Height - fitting) * 0.5f, fitting, InputEventManager.IsTouchInputDevice ? 5f : null);
        }

        Parent?.ForceResize();
    }

    /// <summary>
    /// Takes from and to in screen coordinates. A null rightOffset leaves the layout of the panel
    /// and scroll bar as it is, and 0 also moves the scroll bar to the right edge.
    /// </summary>
    private void Slide(float from, float to, float height, float? rightOffset)
    {
        var list = ScrollableList;
        if (rightOffset is { } offset)
        {
            list.MainPanel.LayoutSettings?.RightOffset.SetAbsolute(offset);
            if (offset == 0f)
                ScrollBar?.LayoutSettings?.RightOffset.SetAbsolute(0f);
        }

        from -= Origin.y;
        to -= Origin.y;
        // Set at once, because no position animation is added when from equals to, as in the case
        // below the header.
        list.Y = from;
        if (from != to)
            AddAnimation(y => list.Y = y, EasingFunctions.Linear, from, to, OpenAnimationDuration);
        // Scrolling to the selected item waits for the callback, when the list has reached its
        // full height.
        AddAnimation(
            value => list.Height = value, EasingFunctions.Linear, 0f, height, OpenAnimationDuration,
            callback: () => list.FocusOnIndex(list.SelectedIndex, duration: OpenAnimationDuration));
    }

    private void OnItemClicked()
    {
        GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.CustomizationOptionReleaseSound);
        // Stored before the popup is closed, since the index comes from the popup's own list. The
        // menu raises SelectionChanged during this assignment, while it still counts as dropped
        // down.
        CurrentlySelectedInList = ScrollableList.SelectedIndex;
        PopupManager.Instance.CloseTopPopup();
    }
}
