/*
 * Shows and hides a list through a separate header, which also displays the selected item. A click
 * on the header toggles DroppedDown, while a new selection, a click on an item or the loss of
 * focus closes the list. The setter passes each real change on to SetActive.
 */
namespace Gloamcraft.Framework;

/// <summary>A list that opens and closes below its header.</summary>
public class NDropDownList : NList
{
    private static readonly NLogger Logger = new("NDropDownList");

    [Authored] private NDropDownButtonRenderer? expandButtonRenderer;
    [Authored] private bool droppedDown;

    public bool DroppedDown
    {
        get => droppedDown;
        set
        {
            if (value == droppedDown)
                return;
            droppedDown = value;
            SetActive(value);
        }
    }

    /// <summary>
    /// Changes only what is visible and leaves droppedDown as it is. Setting DroppedDown keeps both
    /// in step.
    /// </summary>
    public void SetActive(bool active)
    {
        VisibleAndEnabled = active;
        expandButtonRenderer.OrNull()?.SetActive(active);
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (expandButtonRenderer.Alive())
        {
            SafeSubscribe(expandButtonRenderer, MouseEvents.OnFocusChange, OnFocusChanged);
            SafeSubscribe(expandButtonRenderer, MouseEvents.OnClick, args =>
            {
                args.Consume();
                DroppedDown = !droppedDown;
            });
        }
        else
        {
            Logger.FatalError("Couldn't find DropDown renderer.", this);
        }

        VisibleAndEnabled = droppedDown;
        Subscribe(SelectionChanged, args =>
        {
            ShowInHeader(((SelectionChangedEventArgs)args).NewIndex);
            DroppedDown = false;
        });
        // Also closes the list when the click doesn't change the selection.
        Subscribe(ItemRendererClicked, () => DroppedDown = false);
    }

    protected override void OnDataProviderChanged()
    {
        // Comes first, because it sets up the renderers from which ShowInHeader takes the item.
        base.OnDataProviderChanged();
        ShowInHeader(SelectedIndex);
    }

    private void ShowInHeader(int index)
    {
        // An index without a renderer, such as -1, leaves the header unchanged.
        if (GetRendererForIndex(index) is { } renderer && expandButtonRenderer.Alive())
            expandButtonRenderer.Data = renderer.Data;
    }

    private void OnFocusChanged(EventArgs args)
    {
        // Focus that moves from the header into the list keeps it open, so that an item can be
        // clicked. If nothing has the focus, the comparison with true fails and the list closes.
        if (args is FocusChangedArgs { InFocus: false } && CameraEventManager?.FocusedObject?.IsChildOf(this) != true)
            DroppedDown = false;
    }
}
