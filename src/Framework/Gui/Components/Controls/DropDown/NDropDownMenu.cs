/*
 * Keeps the selected index of a data list and shows the matching item in a header. A click on the
 * header toggles DroppedDown, whose setter runs OnDroppedDownChanged, which goes through SetActive
 * to NPopupForDropDown.ShowPopup. The popup writes the chosen index back through
 * CurrentlySelectedDataIndex and sets DroppedDown to false when it is destroyed.
 * ValidateSelectionIndex ties index, data and header together, so it has to run after the data has
 * changed and before the popup reads the index.
 */
using System.Collections;

namespace Gloamcraft.Framework;

/// <summary>Shows the selected item in a header. A click on the header opens the list on the popup layer.</summary>
public class NDropDownMenu : NGroup
{
    /// <summary>Means that the popup keeps its own depth.</summary>
    public const float IgnoreZValue = -1000f;

    public static readonly DimensionVector2 DefaultListRendererSize = new(new Dimension(100f, 8f), new Dimension(50f, 4f));
    /// <summary>
    /// Resolved to a plain Vector2 once, when the type is initialized, whereas the default size
    /// above stays a pair of Dimension values.
    /// </summary>
    public static readonly Vector2 DefaultListRendererGap =
        new DimensionVector2(new Dimension(5f, 0.3f), new Dimension(5f, 0.3f)).Vector2;

    public static readonly EventType SelectionChanged = EventManager.CreateEventType("NDropDownSelectionChanged");
    public static readonly EventType DropDownChanged = EventManager.CreateEventType("NDropDownStateChanged");

    private static readonly NLogger Logger = new("NDropDownMenu");

    [Authored] private int initialWidth = 250;
    [Authored] private int initialHeight = 50;
    [Authored] private NRenderer? expandButtonRenderer;
    [Authored] private NComponent? listHeader;
    /// <summary>
    /// Normally changed through DroppedDown. SetActive resets it directly when there is nothing to
    /// show, which avoids a second sound and a nested event.
    /// </summary>
    private bool droppedDown;

    /// <summary>A template from which only the sizes are read. It is destroyed after that.</summary>
    [Authored] private NScrollableList? list;
    /// <summary>
    /// Can lie outside the list until ValidateSelectionIndex runs with a DataProvider.
    /// </summary>
    [Authored] private int currentSelectionIndex;
    [Authored] private float zPositionOfPopupForDropDown = IgnoreZValue;
    [Authored] private NRenderer? listRendererTemplate;
    [Authored] private DimensionVector2 desiredListRendererSize = new(DefaultListRendererSize.x, DefaultListRendererSize.y);
    [Authored] private DimensionVector2 listRendererGap = new(DefaultListRendererGap.x, DefaultListRendererGap.y);
    [Authored] private int numberOfRenderersVisibleOnWeb;

    public NRenderer? ExpandButtonRenderer { get => expandButtonRenderer.OrNull(); set => expandButtonRenderer = value; }

    /// <summary>The part of the menu that opens the list when it is clicked.</summary>
    public NComponent? ListHeader => listHeader.OrNull();

    public bool DroppedDown
    {
        get => droppedDown;
        set
        {
            // Stops repeated work when several paths close the menu. If Close has already set
            // false, the popup's EngineDestroy sets false again without a second sound or event.
            if (value == droppedDown)
                return;
            droppedDown = value;
            OnDroppedDownChanged(value);
        }
    }

    /// <summary>The value is limited to the range of the items. Every assignment raises an event.</summary>
    public int CurrentlySelectedDataIndex
    {
        get => currentSelectionIndex;
        set
        {
            // The old index is kept for the event, which is sent after the clamp and so carries
            // the index really in use. With 5 items, assigning 9 selects 4 and assigning -1
            // selects 0. Without a DataProvider the value is stored as given.
            var old = currentSelectionIndex;
            currentSelectionIndex = value;
            ValidateSelectionIndex();
            Dispatch(SelectionChanged, new SelectionChangedEventArgs(this, old, currentSelectionIndex, true, true));
        }
    }

    /// <summary>
    /// Read from the header and not from DataProvider, so it changes when ValidateSelectionIndex
    /// refreshes the header. It is null when there is no header renderer.
    /// </summary>
    public object? CurrentlySelectedData => ExpandButtonRenderer?.Data;
    public float ZPositionOfPopupForDropDown { get => zPositionOfPopupForDropDown; set => zPositionOfPopupForDropDown = value; }
    public NRenderer? ListRendererTemplate { get => listRendererTemplate; set => listRendererTemplate = value; }
    /// <summary>
    /// Assigning a list does not touch the index or the header by itself. Both follow at the next
    /// ValidateSelectionIndex, which runs on start, on opening and on each assignment of the index.
    /// </summary>
    public IList? DataProvider { get; set; }

    /// <summary>In pixels.</summary>
    public Vector2 DesiredListRendererSize
    {
        get => desiredListRendererSize.Vector2;
        set => desiredListRendererSize.SetValue(value);
    }

    public Vector2 ListRendererGap { get => listRendererGap.Vector2; set => listRendererGap.SetValue(value); }

    /// <summary>Only used in a browser. 0 means all.</summary>
    public int NumberOfRenderersVisibleOnWeb
    {
        get => numberOfRenderersVisibleOnWeb;
        set => numberOfRenderersVisibleOnWeb = value;
    }

    /// <summary>
    /// Only true has an effect here. An open popup is closed through PopupManager by its own click
    /// handlers.
    /// </summary>
    public void SetActive(bool active)
    {
        if (!active)
            return;
        // The list may have shrunk since the last check, and the popup reads the index while it is
        // being set up, so the clamp comes first.
        ValidateSelectionIndex();
        if (DataProvider is { Count: > 0 })
            NPopupForDropDown.ShowPopup(this);
        else
            droppedDown = false;
    }

    /// <summary>
    /// Brings the index into range and copies the selected item to the header, without raising
    /// SelectionChanged even if the index moves. Without a DataProvider, both stay as they are.
    /// </summary>
    public void ValidateSelectionIndex()
    {
        if (DataProvider is not { } items)
            return;
        // The inner Max keeps the upper bound at 0 for an empty list, where Count - 1 would be -1
        // and lie below the lower bound. The header then gets null.
        currentSelectionIndex = Scalar.Clamp(currentSelectionIndex, 0, Math.Max(items.Count - 1, 0));
        if (ExpandButtonRenderer is { } header)
            header.Data = items.Count > 0 ? items[currentSelectionIndex] : null;
    }

    protected virtual void OnDroppedDownChanged(bool isDroppedDown)
    {
        var sounds = GuiAudioSettings.Instance;
        if (!InputEventManager.IsTouchInputDevice)
            sounds.PlaySound(isDroppedDown ? sounds.DropDownListDownReleaseSound : sounds.CustomizationOptionReleaseSound);
        // SetActive may set droppedDown back to false, so the button below gets the field and not
        // the parameter. With an empty list, a click plays the opening sound, the button is told
        // false, and listeners of DropDownChanged already read DroppedDown as false.
        SetActive(isDroppedDown);
        (ExpandButtonRenderer as NDropDownButtonRenderer)?.SetActive(droppedDown);
        Dispatch(DropDownChanged, new EventArgs(this, true, true));
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        SetLayout<NFillAllLayout>();
        Resize(initialWidth, initialHeight);
        // Both the instantiation and the type are checked here: a component of another type
        // becomes null in the cast and throws as well. The one instance then serves as the
        // renderer of the selected item and as the clickable header.
        var header = GuiUtil.InstantiateNComponent(
            this, SkinSettings.Instance.DefaultDropDownMenuRendererPath) as NDropDownButtonRenderer
            ?? throw new InvalidOperationException("Could not instantiate expand button renderer.");
        header.Name = Name;
        header.AddSettings<NFillAllLayoutSettings>();
        expandButtonRenderer = header;
        listHeader = header;
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        if (!list.Alive())
            return;
        // Size, renderer and gap replace the menu's own authored values and must be read before
        // the template's scene object is destroyed.
        DesiredListRendererSize = list.DesiredRendererSize;
        listRendererTemplate = list.RendererTemplate;
        ListRendererGap = list.Gap;
        Destroy(list.SceneObject);
        list = null;
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Without a header renderer nothing is subscribed, so the menu stays closed to clicks.
        if (ExpandButtonRenderer == null)
        {
            Logger.FatalError("Couldn't find DropDown renderer.", this);
            return;
        }

        Subscribe(
            NBaseList.ItemRendererPressed, () => GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.TabPressSound));
        Subscribe(NBaseList.ItemRendererClicked, Close);
        Subscribe(MouseEvents.OnFocusChange, OnFocusChanged);
        if (ListHeader is { } header)
        {
            SafeSubscribe(header, MouseEvents.OnClick, () => DroppedDown = !droppedDown);
            SafeSubscribe(header, MouseEvents.OnPress, OnHeaderPressed);
        }

        // Shows the initially selected item in the header without announcing a change of
        // selection.
        ValidateSelectionIndex();
    }

    private static void OnHeaderPressed(EventArgs args)
    {
        if (args is PressArgs { IsDown: true })
            GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.DropDownListDownPressSound);
    }

    private void Close() => DroppedDown = false;

    private void OnFocusChanged(EventArgs args)
    {
        // Comparing with true also covers null, so the menu closes when nothing has the focus. It
        // stays open when the focus has moved to one of its own children.
        if (args is FocusChangedArgs { InFocus: false } && CameraEventManager?.FocusedObject?.IsChildOf(this) != true)
            Close();
    }
}
