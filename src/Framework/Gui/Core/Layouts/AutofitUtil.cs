namespace Gloamcraft.Framework;

/// <summary>Says which dimensions of a child its parent's layout leaves unchanged.</summary>
public static partial class AutofitUtil
{
    public static bool IncludedInParentLayout(NComponent? component) =>
        component.Alive() && component.IncludeInLayout
        && component.Parent is { } parent && parent.Layout.LayoutType != LayoutTypes.NoLayout;

    public static void LayoutAllowsChangingAspectRatio(NComponent? component, out bool widthEnabled, out bool heightEnabled)
    {
        widthEnabled = false;
        heightEnabled = false;
        if (!component.Alive())
            return;
        var settings = component.LayoutSettings;
        if (!IncludedInParentLayout(component))
        {
            widthEnabled = heightEnabled = settings is not { ShouldLayoutLikeBackground: true };
            return;
        }

        var sync = component.SyncSizeAddon.OrNull();
        var width = sync is not { SyncWidth: true };
        var height = sync is not { SyncHeight: true };
        (widthEnabled, heightEnabled) = component.Parent!.Layout.LayoutType switch
        {
            LayoutTypes.Absolute =>
                (width && settings is not { LeftAndRightOffsetSet: true },
                    height && settings is not { TopAndBottomOffsetSet: true }),
            LayoutTypes.Horizontal or LayoutTypes.Vertical =>
                (width && settings is not NRelativeSettings { UseWidthFromLayout: true },
                    height && settings is not NRelativeSettings { UseHeightFromLayout: true }),
            LayoutTypes.AspectRatio => (width && settings == null, height && settings == null),
            _ => (false, false),
        };
    }

    public static void LayoutAllowsSizeChanges(NComponent? component, out bool widthEnabled, out bool heightEnabled)
    {
        LayoutAllowsChangingAspectRatio(component, out widthEnabled, out heightEnabled);
        if (component.OrNull()?.LayoutSettings is not { } settings)
            return;
        // With an aspect ratio, one dimension depends on the other, so both must be free.
        var free = !settings.HasAspectRatio || widthEnabled == heightEnabled;
        widthEnabled &= free;
        heightEnabled &= free;
    }

    public static bool LayoutCanUseAspectRatio(NComponent? component)
    {
        LayoutAllowsChangingAspectRatio(component, out var widthEnabled, out var heightEnabled);
        return widthEnabled != heightEnabled;
    }

    public static bool LayoutShouldUseAspectRatio(NComponent? component) =>
        component.OrNull()?.LayoutSettings is { HasAspectRatio: true } && LayoutCanUseAspectRatio(component);
}
