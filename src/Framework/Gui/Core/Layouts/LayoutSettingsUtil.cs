namespace Gloamcraft.Framework;

/// <summary>Selects the type of layout settings for the children of a layout.</summary>
public static class LayoutSettingsUtil
{
    private static readonly Dictionary<Type, Type> LayoutToLayoutSettings = new()
    {
        [typeof(NAbsoluteLayout)] = typeof(NLayoutSettings),
        [typeof(NHorizontalLayout)] = typeof(NRelativeSettings),
        [typeof(NVerticalLayout)] = typeof(NRelativeSettings),
        [typeof(NFillAllLayout)] = typeof(NFillAllLayoutSettings),
        [typeof(NGridLayout)] = typeof(NLayoutSettings),
        [typeof(NIsometricGridLayout)] = typeof(NLayoutSettings),
        [typeof(NAspectRatioLayout)] = typeof(NAspectRatioLayoutSettings),
    };

    public static Type? GetAppropriateLayoutSettings(Type parentLayoutType) =>
        LayoutToLayoutSettings.GetValueOrDefault(parentLayoutType);

    /// <summary>
    /// Replaces the component's layout settings. Returns null when it has no parent or the parent has no layout.
    /// </summary>
    public static NLayoutSettings? AddAppropriateLayoutSettings(NComponent component)
    {
        if (component.Parent is not { } parent)
            return null;
        component.RemoveAllSettings();
        return GetAppropriateLayoutSettings(parent.Layout.GetType()) is { } type ? component.AddSettings(type) : null;
    }
}
