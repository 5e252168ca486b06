using System.Linq;

namespace Gloamcraft.Playthrough;

/// <summary>Checks whether the texts and buttons on the screen have enough room.</summary>
public static class LayoutFaults
{
    /// <summary>Outlines and shadows of letters may overlap by this many pixels.</summary>
    private const float Tolerance = 4;

    /// <summary>Buttons have round corners, so they may overlap by this share of the lower one's height.</summary>
    private const float FreeShare = 0.4f;

    /// <summary>
    /// Returns texts that are cut off, are wider than their card or button, leave the screen or overlap others on the same popup
    /// or page, and texts that a button covers.
    /// </summary>
    public static IEnumerable<string> Find()
    {
        var seen = VisibleGui.Components();
        var texts = seen.Where(part => part.Label != null && VisibleGui.TextOf(part) != "")
            .Select(part => (Part: part, Area: PrintOf(part))).ToList();
        foreach (var (part, area) in texts)
        {
            if (part.Label!.LastTextDidNotFit)
                yield return $"cut: {Describe(part)}";
            if ((area.x < -Tolerance || area.x + area.width > Screen.Width + Tolerance) && !CanBeScrolledAway(part))
                yield return $"leaves the screen: {Describe(part)}";
            if (part.Parent is { Clickable: true } holder && AreaOf(holder) is var room
                && (area.x < room.x || area.x + area.width > room.x + room.width))
            {
                yield return $"wider than its card or button: {Describe(part)}";
            }
        }
        for (var i = 0; i < texts.Count; i++)
        {
            foreach (var (other, area) in texts.Skip(i + 1))
            {
                var part = texts[i].Part;
                // If two labels show the same text at the same place, it is moving from one to the other.
                if (other.PanelThatDrawsMe == part.PanelThatDrawsMe && VisibleGui.TextOf(other) != VisibleGui.TextOf(part)
                    && Overlap(texts[i].Area, area) > Tolerance)
                {
                    yield return $"lie on each other: {Describe(part)} and {Describe(other)}";
                }
            }
        }
        var buttons = seen.Where(part => part is ButtonZl && VisibleGui.CanBePressed(part)).ToList();
        foreach (var button in buttons)
        {
            // Texts in the button's own group are its captions.
            foreach (var (part, area) in texts.Where(text => !text.Part.IsChildOf(button.Parent)))
            {
                if (part.PanelThatDrawsMe == button.PanelThatDrawsMe && Overlap(AreaOf(button), area) > Tolerance)
                    yield return $"covered: {Describe(part)} by {VisibleGui.NameOf(button)}";
            }
            foreach (var other in buttons.Where(other => !other.IsChildOf(button) && !button.IsChildOf(other)))
            {
                var first = AreaOf(button);
                var second = AreaOf(other);
                if (Overlap(first, second) > FreeShare * Math.Min(first.height, second.height))
                    yield return $"covered: {VisibleGui.NameOf(other)} by {VisibleGui.NameOf(button)}";
            }
        }
    }

    private static Rect AreaOf(NComponent part)
    {
        var first = VisibleGui.PointIn(part, 0, 0);
        var last = VisibleGui.PointIn(part, 1, 1);
        return new Rect(first.x, first.y, last.x - first.x, last.y - first.y);
    }

    private static string Describe(NComponent part) => $"{VisibleGui.NameOf(part)} \"{VisibleGui.TextOf(part)}\"";

    /// <summary>Whether the component is in a list or on a page beside the open one.</summary>
    private static bool CanBeScrolledAway(NComponent part)
    {
        for (var group = part.Parent; group != null; group = group.Parent)
        {
            if (group is NBaseList or UITab { IsSelected: false })
                return true;
        }
        return false;
    }

    /// <summary>The area of the letters on the screen, which can be smaller than the label.</summary>
    private static Rect PrintOf(NComponent part)
    {
        var label = part.Label!;
        var size = label.PrintedTextSize;
        var share = new Vector2(Math.Min(size.x / part.Width, 1), Math.Min(size.y / part.Height, 1));
        var pivot = label.pivotOffset;
        var first = VisibleGui.PointIn(part, pivot.x * (1 - share.x), (1 - pivot.y) * (1 - share.y));
        var last = VisibleGui.PointIn(part, pivot.x * (1 - share.x) + share.x, (1 - pivot.y) * (1 - share.y) + share.y);
        return new Rect(first.x, first.y, last.x - first.x, last.y - first.y);
    }

    /// <summary>The smaller side of the overlapping area.</summary>
    private static float Overlap(Rect a, Rect b) => Math.Min(
        Math.Min(a.x + a.width, b.x + b.width) - Math.Max(a.x, b.x),
        Math.Min(a.y + a.height, b.y + b.height) - Math.Max(a.y, b.y));
}
