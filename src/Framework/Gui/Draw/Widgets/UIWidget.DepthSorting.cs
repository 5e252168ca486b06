/*
 * Puts widgets in depth order with a merge sort whose second buffer is static and shared, so two
 * sorts must not overlap.
 */
namespace Gloamcraft.Framework;

public abstract partial class UIWidget
{
    private static UIWidget[] sortScratch = new UIWidget[64];

    /// <summary>Sorts by ascending depth.</summary>
    public static int DepthSort(UIWidget left, UIWidget right) => left.mDepth - right.mDepth;

    /// <summary>
    /// Sorts by ascending depth. The sort is stable, because widgets with the same depth would flicker if their order changed.
    /// </summary>
    internal static void SortByDepth(Span<UIWidget> widgets)
    {
        // Input already in order, including empty or single spans, returns before the buffer is
        // touched.
        var sorted = true;
        for (var i = 1; i < widgets.Length && sorted; i++)
            sorted = widgets[i - 1].mDepth <= widgets[i].mDepth;
        if (sorted)
            return;
        if (sortScratch.Length < widgets.Length)
            sortScratch = new UIWidget[widgets.Length * 2];
        MergeSort(widgets, sortScratch.AsSpan(0, widgets.Length));
        // Otherwise the static buffer would keep references to widgets after they were destroyed.
        Array.Clear(sortScratch, 0, widgets.Length);
    }

    private static void MergeSort(Span<UIWidget> widgets, Span<UIWidget> scratch)
    {
        if (widgets.Length < 2)
            return;
        var middle = widgets.Length / 2;
        MergeSort(widgets[..middle], scratch[..middle]);
        MergeSort(widgets[middle..], scratch[middle..]);
        // The merge overwrites widgets, so it has to read the sorted halves from a copy.
        widgets.CopyTo(scratch);
        var left = 0;
        var right = middle;
        for (var i = 0; i < widgets.Length; i++)
        {
            // Equal depths take the left one, which keeps the sort stable. The first test stops
            // scratch[right] from being read past the end.
            var takeLeft = right == widgets.Length || (left < middle && scratch[left].mDepth <= scratch[right].mDepth);
            widgets[i] = scratch[takeLeft ? left++ : right++];
        }
    }
}
