/*
 * Combines a scrollable list with two buttons and keeps one selected index for both. DataProvider
 * fills the list and reads the selection back from its scroll position. Button clicks, list
 * movements and callers go through SelectedIndex to OnSelectedIndexSet, which updates the
 * highlight, scrolls if needed, plays a sound and raises the event. Indexes count items, not rows:
 * with dummy rows, item i is in row i + 1. Changes that may scroll the list run inside
 * WithoutListening, so that the movement isn't read back as a new choice.
 */
using System.Collections;

namespace Gloamcraft.Framework;

/// <summary>
/// A wheel for selecting a value. On touch devices the selected value is in the middle of three rows. With a mouse there is only
/// one row, between two buttons for the next and the previous value.
/// </summary>
public class NListPicker : NGroup
{
    public const string PickerName = "Picker";
    public const string PickerListName = "Picker List";
    public const string IncreaseButtonName = "Increase Value Button";
    public const string DecreaseButtonName = "Decrease Value Button";
    public const float InitialWidth = 100f;
    public const float InitialHeight = 75f;
    public const float DefaultRendererSize = 25f;
    public const int NumOfItemsToShowOnMobile = 3;

    public static readonly EventType SelectionChangedEvent = EventManager.CreateEventType("SelectionChangedEvent");

    /// <summary>Is placed before the first and after the last item, so that these two can be scrolled to the middle.</summary>
    public static readonly DummyPickerData DummyData = new();

    /// <summary>Whether the list should scroll to the selected item.</summary>
    private bool shouldFocusOnSelectedIndex;
    [Authored] private NScrollableList? pickerList;
    [Authored] private NGroup? increaseButton;
    [Authored] private NGroup? decreaseButton;
    private IList? dataProvider;
    private int selectedIndex;
    private int lastSoundIndex;

    public NScrollableList PickerList => pickerList!;

    /// <summary>Setting the items raises no selection event.</summary>
    public IList? DataProvider
    {
        get => dataProvider;
        set
        {
            dataProvider = value;
            var items = new List<object?>();
            if (!ShouldShowButtons)
                items.Add(DummyData);
            foreach (var item in value ?? Array.Empty<object>())
                items.Add(item);
            if (!ShouldShowButtons)
                items.Add(DummyData);
            shouldFocusOnSelectedIndex = true;
            // Replacing the rows may move the list, which would otherwise reach OnPickerListMoved
            // and raise a selection event.
            WithoutListening(() => PickerList.SetDataProviderAndKeepPosition(items, true));
            // The kept scroll position decides the selection. In both modes the first visible row
            // has the same number as the selected item: on touch devices rows 0 to 2 are the
            // dummy, item 0 and item 1, so first row 0 means that item 0 is in the middle. The
            // field is set directly, since the property would raise the event. An empty list gives
            // 0.
            selectedIndex = Scalar.Clamp(PickerList.FirstVisibleRendererIndex, 0, Math.Max(ItemCount - 1, 0));
            PickerList.SelectedIndex = selectedIndex + IndexOfTheSelectedElementRelativeToFirstVisibleElement;
            EnableButtons();
        }
    }

    /// <summary>Setting an unknown item selects the first one.</summary>
    public object? SelectedItem
    {
        get
        {
            if (ItemCount == 0)
                return null;
            // The caller's list is kept by reference and may have become shorter since, so the
            // index is clamped before use.
            selectedIndex = Scalar.Clamp(selectedIndex, 0, ItemCount - 1);
            return dataProvider![selectedIndex];
        }
        set
        {
            shouldFocusOnSelectedIndex = true;
            SelectedIndex = Math.Max(dataProvider?.IndexOf(value) ?? 0, 0);
        }
    }

    public int SelectedIndex
    {
        get => selectedIndex;
        set
        {
            // This limit counts the list's rows, including dummies, while the clamp below counts
            // items. With 5 items and two dummies, 5 and 6 select item 4, but -1 and 7 are
            // ignored.
            if (value < 0 || value >= (PickerList.DataProvider?.Count ?? 0))
                return;
            var old = selectedIndex;
            selectedIndex = Scalar.Clamp(value, 0, Math.Max(ItemCount - 1, 0));
            OnSelectedIndexSet(old, selectedIndex);
        }
    }

    private static bool ShouldShowButtons => !InputEventManager.IsTouchInputDevice;

    private static int IndexOfTheSelectedElementRelativeToFirstVisibleElement => ShouldShowButtons ? 0 : 1;

    private int ItemCount => dataProvider?.Count ?? 0;

    public void UpdatePanelDepths(int depth)
    {
        PickerList.MainPanel.PanelAddon!.depth = depth;
        if (PickerList.MainPanel.ContentGroup!.PanelAddon is { } panel)
            panel.depth = depth;
    }

    public void UpdateButtonlDepths(int depth)
    {
        foreach (var button in new[] { increaseButton, decreaseButton })
        {
            if (button.OrNull()?.Background?.Widget is { } widget)
                widget.depth = depth;
        }
    }

    /// <summary>
    /// Runs for each accepted assignment, even of the same index. The buttons and the highlight are
    /// then refreshed, but scrolling, sound and event need a real change.
    /// </summary>
    protected virtual void OnSelectedIndexSet(int oldIndex, int newIndex)
    {
        EnableButtons();
        PickerList.SelectedIndex = newIndex + IndexOfTheSelectedElementRelativeToFirstVisibleElement;
        if (oldIndex == newIndex)
            return;
        // After the player has moved the wheel the flag is false, and the list is left where the
        // player puts it. The index is passed without the offset, because row newIndex has to come
        // first for the item to be in the middle.
        if (ShouldShowButtons || shouldFocusOnSelectedIndex)
            WithoutListening(() => PickerList.FocusOnPosition(newIndex, false, 0.1f));
        PlaySound();
        Dispatch(SelectionChangedEvent, new SelectionChangedEventArgs(this, oldIndex, newIndex, true, true));
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        Name = PickerName;
        SetLayout<NVerticalLayout>().VerticalGap = 0f;
        increaseButton = GuiUtil.InstantiateShare<NGroup>(this, IncreaseButtonName);
        pickerList = GuiUtil.InstantiateShare<NScrollableList>(this, PickerListName);
        decreaseButton = GuiUtil.InstantiateShare<NGroup>(this, DecreaseButtonName);
        pickerList.DesiredRendererSize = new Vector2(0f, DefaultRendererSize);
        pickerList.Gap = Vector2.Zero;
        pickerList.SnapToRenderers = true;
        RemoveScrollBar(pickerList);
        pickerList.RendererTemplate =
            NResources.Load<SceneObject>(SkinSettings.Instance.DefaultListPickerRendererPath)?.GetComponent<NRenderer>();
        // Comes last, because UpdateRowHeight can only size parts that already exist. 75 / 3 gives
        // rows of 25, the same as DefaultRendererSize.
        Resize(InitialWidth, InitialHeight);
    }

    protected override void OnStart()
    {
        base.OnStart();
        foreach (var button in new[] { increaseButton, decreaseButton })
        {
            if (!button.Alive())
                continue;
            button.VisibleEnabledAndIncludeInLayout = ShouldShowButtons;
            if (!ShouldShowButtons)
                continue;
            SafeSubscribe(button, MouseEvents.OnPress, OnButtonPressed);
            SafeSubscribe(button, MouseEvents.OnClick, OnButtonClicked);
        }

        SubscribeForListMovement();
        ForceResize();
        EnableButtons();
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        UpdateRowHeight();
    }

    private static void OnButtonPressed(EventArgs args)
    {
        if (args is PressArgs { IsDown: true })
            GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.ValueChangedPressSound);
    }

    private static void RemoveScrollBar(NScrollableList list)
    {
        foreach (var addon in list.SceneObject.GetComponentsInChildren<ScrollViewAddon>(true))
        {
            // The bar is reached through the addon, so it is destroyed first.
            if (addon.VerticalBar is { } bar)
                DestroyNow(bar.SceneObject);
            DestroyNow(addon);
        }

        list.MainPanel.LayoutSettings?.RightOffset.SetAbsolute(0f);
        list.ContentPaddingLeft = 0f;
        list.ContentPaddingRight = 0f;
        list.ContentPaddingTop = 0f;
        list.ContentPaddingBottom = 0f;
    }

    private void UpdateRowHeight()
    {
        if (!pickerList.Alive())
            return;
        // With a mouse, the two buttons and the single row get a third each; on touch devices
        // three rows fill the list. A height of 150 gives 50.
        var height = Height / NumOfItemsToShowOnMobile;
        pickerList.DesiredRendererSize = new Vector2(0f, height);
        if (increaseButton.Alive())
            increaseButton.Height = height;
        if (decreaseButton.Alive())
            decreaseButton.Height = height;
    }

    private void EnableButtons()
    {
        // With 5 items, index 4 disables this button and index 0 the other one. Without items the
        // limit is -1, so both are disabled.
        if (increaseButton.Alive())
            increaseButton.Enabled = ShouldShowButtons && selectedIndex < ItemCount - 1;
        if (decreaseButton.Alive())
            decreaseButton.Enabled = ShouldShowButtons && selectedIndex > 0;
    }

    private void SubscribeForListMovement() =>
        SafeSubscribe(PickerList.MainPanel, NDraggableContentHolder.OnDraggableContentMoved, OnPickerListMoved);

    private void UnsubscribeFromListMovement() =>
        PickerList.MainPanel.Unsubscribe(NDraggableContentHolder.OnDraggableContentMoved, OnPickerListMoved);

    /// <summary>Runs an action whose changes to the selection don't count as the player's choice.</summary>
    private void WithoutListening(Action action)
    {
        UnsubscribeFromListMovement();
        action();
        SubscribeForListMovement();
    }

    private void OnButtonClicked(EventArgs args) =>
        SelectedIndex += ReferenceEquals(args.CurrentTarget, increaseButton) ? 1 : -1;

    private void OnPickerListMoved()
    {
        shouldFocusOnSelectedIndex = false;
        // The closest snap point is used as the item index without an offset, since the first
        // visible row and the selected item have the same number. A wheel that passes several rows
        // can therefore select several items in turn, each with its own sound and event.
        SelectedIndex = PickerList.MainPanel.FindClosestVerticalSnapPointIndex(-PickerList.CurrentContentOffset);
    }

    /// <summary>Plays a random sound, but never the same one twice in a row.</summary>
    private void PlaySound()
    {
        if (GuiAudioSettings.Instance.TimeChangeSounds is not { Count: > 0 } sounds)
            return;
        // Next excludes its upper bound, so the step is 1 to Count - 2 and can't lead back to the
        // same sound. With 5 sounds, sound 3 is followed by 4, 0 or 1. Two sounds alternate, and a
        // single one repeats.
        lastSoundIndex = (lastSoundIndex + (sounds.Count > 2 ? Random.Shared.Next(1, sounds.Count - 1) : 1)) % sounds.Count;
        GuiAudioSettings.Instance.PlaySound(sounds[lastSoundIndex]);
    }

    public class DummyPickerData;
}

/// <summary>A row of the wheel.</summary>
public class NListPickerRenderer : NRenderer
{
    [Authored] private NLabel? valueLabel;

    protected virtual string FormatDummyData() => "";

    protected virtual string FormatData() => Data?.ToString() ?? "";

    /// <summary>
    /// Dummy rows are recognised by reference and don't reach FormatData, so an override may rely
    /// on the type of the items. The selection is applied again with the data, so that a renderer
    /// that is given another item doesn't keep an old highlight.
    /// </summary>
    protected override void DataChanged()
    {
        base.DataChanged();
        if (valueLabel.OrNull()?.Label is { } label)
            label.Text = ReferenceEquals(Data, NListPicker.DummyData) ? FormatDummyData() : FormatData();
        if (Index == List?.SelectedIndex)
            Select();
        else
            Deselect();
    }
}
