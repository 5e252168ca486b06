namespace Gloamcraft.Framework;

public abstract partial class AnalyticsUtilTracker
{
    [Shell] public static void PopupShown(string? popupType) => Track(356, PopupEventType, "popupType", popupType);
    [Shell] public static void PopupClosed(string? popupType) => Track(357, PopupEventType, "popupType", popupType);
}
