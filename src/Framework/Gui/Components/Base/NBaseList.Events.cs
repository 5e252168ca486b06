/*
 * Translates pointer events from the renderers into selection changes and list events. Each
 * handler first uses FindRenderer to get from the event to the item's renderer, and does nothing
 * if there is none. Press and click work as a pair: OnPressed records in doubleSelectInProgress
 * whether the item was already selected, and OnClicked reads it to decide between selecting and
 * deselecting.
 */
namespace Gloamcraft.Framework;

public abstract partial class NBaseList
{
    /// <summary>The selection changes before the click event is raised.</summary>
    protected virtual void OnClicked(EventArgs args)
    {
        if (!FindRenderer(args, out var renderer))
            return;
        // With item 2 selected and deselecting enabled, a press and click on 2 gives -1, while a
        // press and click on 3 selects 3.
        if (!useManualSelection)
            SelectedIndex = deselectOnDoubleSelect && doubleSelectInProgress ? -1 : renderer.Index;
        Dispatch(ItemRendererClicked, new ItemRendererClickedEventArgs(
            renderer, renderer.Index, args is ClickArgs { LongClick: true }, this, true, true));
    }

    /// <summary>A press on the selected item is remembered, so that the following click can deselect the item.</summary>
    protected virtual void OnPressed(EventArgs args)
    {
        if (args is not PressArgs { IsDown: true } || !FindRenderer(args, out var renderer))
            return;
        Dispatch(ItemRendererPressed, new ItemRendererEventArgs(renderer, renderer.Index, this, true, true));
        // This has to be decided at the press. A hold can select the item before the click
        // arrives, and a check made then would deselect the item just selected.
        doubleSelectInProgress = renderer.Index == SelectedIndex;
    }

    protected virtual void OnHovered(EventArgs args)
    {
        if (args is HoverArgs { IsOver: true } && FindRenderer(args, out var renderer))
            Dispatch(ItemRendererHovered, new ItemRendererEventArgs(renderer, renderer.Index, this, true, true));
    }

    private void OnHold(EventArgs args)
    {
        if (!changeSelectionOnHold || !FindRenderer(args, out var renderer))
            return;
        // Further hold events on the same item raise no new SelectionChanged, because the setter
        // ignores an equal index.
        if (!useManualSelection)
            SelectedIndex = renderer.Index;
        Dispatch(ItemRendererHold, new ItemRendererEventArgs(args.OriginalTarget, renderer.Index, this, true, true));
    }

    /// <summary>
    /// Skips renderers that belong to another list, so with nested lists each one finds its own
    /// item.
    /// </summary>
    private bool FindRenderer(EventArgs args, [System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out NRenderer renderer) =>
        args.GetFirstInPropagationChain(out renderer, candidate => candidate.List == this);

    /// <summary>
    /// Inside the list this class hides the one of the same name in the namespace. Both indexes are
    /// integers, so swapped arguments would still compile.
    /// </summary>
    public class SelectionChangedEventArgs(IEventDispatcher? target, int newIndex, int oldIndex, bool bubbles, bool cancelable)
        : EventArgs(target, bubbles, cancelable)
    {
        public int OldIndex { get; set; } = oldIndex;
        public int NewIndex { get; set; } = newIndex;
    }

    public class ItemRendererEventArgs(IEventDispatcher? target, int index, NBaseList list, bool bubbles, bool cancelable)
        : EventArgs(target, bubbles, cancelable)
    {
        public int Index { get; set; } = index;
        public NBaseList List { get; set; } = list;
    }

    public class ItemRendererClickedEventArgs(
        IEventDispatcher? target, int index, bool longClick, NBaseList list, bool bubbles, bool cancelable)
        : ItemRendererEventArgs(target, index, list, bubbles, cancelable)
    {
        public bool LongClick { get; set; } = longClick;
    }
}

/// <summary>
/// Raised by pickers and drop-down menus. The order of the two indexes is opposite to that in the list's own event.
/// </summary>
public class SelectionChangedEventArgs(IEventDispatcher? target, int oldIndex, int newIndex, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public int OldIndex { get; set; } = oldIndex;
    public int NewIndex { get; set; } = newIndex;
}
