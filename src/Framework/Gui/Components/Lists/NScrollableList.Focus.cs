using System.Collections;

namespace Gloamcraft.Framework;

/// <summary>Scrolls to items, and keeps the scroll position when the data changes.</summary>
public partial class NScrollableList
{
    public void FocusOnIndex(
        int index, FocusPosition focusPosition = FocusPosition.Beginning, bool focusIfFullyVisible = true, bool animate = true,
        float duration = 0.3f, Action? callback = null) =>
        FocusOnIndex(
            index, focusPosition, focusIfFullyVisible, animate ? EasingFunctions.EaseOutQuadratic : null, duration, callback);

    /// <summary>Scrolls until the item is visible. Without an easing function there is no animation.</summary>
    public virtual void FocusOnIndex(
        int index, FocusPosition focusPosition, bool focusIfFullyVisible, Func<float, float>? easingFunction, float duration,
        Action? callback = null)
    {
        if (!IsLaidOut || ItemCount == 0)
            return;
        index = Scalar.Clamp(index, 0, ItemCount - 1);
        var start = StartOf(index);
        var size = GetPrimaryRendererSize(index);
        if (!focusIfFullyVisible && start > PositionOfClippingStart && start + size < PositionOfClippingEnd)
        {
            callback?.Invoke();
            return;
        }

        float leading = leadingContentOffset;
        var atEnd = start - PanelSize + size + leading;
        var target = focusPosition switch
        {
            FocusPosition.Center => start - (PanelSize - size) / 2f + leading,
            FocusPosition.End or FocusPosition.BottomEdge => atEnd,
            FocusPosition.NearestEdge when start + size / 2f >= PanelSize / 2f - CurrentContentOffset => atEnd,
            _ => start,
        };
        UpdateContentPosition(target, easingFunction != null, duration, easingFunction, callback);
    }

    public virtual void FocusOnPosition(int index, bool animate = true, float duration = 0.3f, Action? callback = null) =>
        FocusOnIndex(index, FocusPosition.Beginning, true, animate, duration, callback);

    public virtual void ScrollToBottom(bool animate = true, float duration = 0.3f) =>
        UpdateContentPosition(LastContentPosition, animate, duration, EasingFunctions.EaseOutQuadratic, null);

    /// <summary>Replaces the data without moving the first visible item on the screen.</summary>
    public void SetDataProviderAndKeepPosition(IList? newProvider, bool keepFocusedRenderer = false) =>
        SetDataProviderAndKeepPosition(newProvider, FirstVisibleRendererIndex, keepFocusedRenderer);

    /// <summary>
    /// Replaces the data without moving the given item. If the item's size changes, its end stays in place, or its start if
    /// <paramref name="keepFocusedRenderer"/> is true.
    /// </summary>
    public void SetDataProviderAndKeepPosition(IList? newProvider, int focusIndex, bool keepFocusedRenderer)
    {
        var newIndex = focusIndex >= 0 && focusIndex < ItemCount ? FindItem(newProvider, DataProvider![focusIndex]) : -1;
        if (newIndex < 0 || !IsLaidOut)
        {
            DataProvider = newProvider;
            return;
        }

        var oldSize = GetPrimaryRendererSize(focusIndex);
        var oldStart = StartOf(focusIndex);
        var oldOffset = CurrentContentOffset;
        var oldContentSize = ContentGroupSize;
        DataProvider = newProvider;
        if (!MathUtil.Approximately(oldContentSize, ContentGroupSize) && LastVisibleRendererIndex == ItemCount - 1)
            MainPanel.StopMoving();
        var growth = keepFocusedRenderer ? 0f : GetPrimaryRendererSize(newIndex) - oldSize;
        CurrentContentOffset = oldOffset + oldStart - StartOf(newIndex) - growth;
    }

    /// <summary>The last scroll position, including the leading offset.</summary>
    private float LastContentPosition => MathF.Max(leadingContentOffset, ContentGroupSize - PanelSize + leadingContentOffset);

    private static int FindItem(IList? items, object? item)
    {
        for (var i = 0; i < items?.Count; i++)
        {
            if (Equals(items[i], item))
                return i;
        }
        return -1;
    }

    private void UpdateContentPosition(
        float target, bool animate, float duration, Func<float, float>? easingFunction, Action? callback)
    {
        MainPanel.StopMoving();
        var offset = leadingContentOffset - Scalar.Clamp(target, leadingContentOffset, LastContentPosition);
        if (animate && duration > 0f)
        {
            MainPanel.AnimateContentMovement(
                Along(offset - CurrentContentOffset, 0f), duration, easingFunction ?? EasingFunctions.EaseOutQuadratic,
                0f, callback);
            return;
        }

        CurrentContentOffset = offset;
        callback?.Invoke();
    }
}
