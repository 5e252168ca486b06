namespace Gloamcraft.Client;

/// <summary>Creates highlights that fade in and have an opening of a certain shape.</summary>
public static class TutorialHighlightController
{
    private const float FadeSeconds = 0.2f;

    private static readonly List<NGroup> AllHighLightedComponents = [];

    public enum CenterSpriteType
    {
        None = 0,
        Circle = 1,
        FillAll = 2,
        RoundedRectangle = 3,
        Rectangle = 4,
    }

    public static HighlightController Highlight(Bounds2D bounds, float alpha, CenterSpriteType centerSpriteType)
    {
        var mask = TutorialOverlay.HighlightComponent(bounds);
        mask.SetCenterSprite(GetCenterSpriteName(centerSpriteType));
        mask.Alpha = 0;
        mask.AddAnimation(value => mask.Alpha = value, EasingFunctions.EaseOutQuadratic, 0, alpha, FadeSeconds);
        return mask;
    }

    /// <summary>
    /// The component receives pointer events before all others. If the opening is filled, the component is drawn at the given
    /// panel depth.
    /// </summary>
    public static HighlightController HighlightComponent(
        NGroup component, int panelDepth, float alpha, CenterSpriteType centerSpriteType)
    {
        var mask = Highlight(NComponentPositioningHelper.BoundsToRootSpace(component), alpha, centerSpriteType);
        if (centerSpriteType == CenterSpriteType.FillAll)
            GuiUtil.SetPanel(component, panelDepth);
        AllHighLightedComponents.Add(component);
        GuiSettingsZL.Add(component);
        return mask;
    }

    public static string? GetCenterSpriteName(CenterSpriteType centerSpriteType) => centerSpriteType switch
    {
        CenterSpriteType.None => null,
        CenterSpriteType.Circle => "ui_ftue_mask",
        CenterSpriteType.FillAll => "White1x1",
        CenterSpriteType.RoundedRectangle => "ui_ftue_mask_square",
        CenterSpriteType.Rectangle => "ui_ftue_mask_rectangle",
        _ => throw new ArgumentOutOfRangeException(nameof(centerSpriteType)),
    };

    /// <summary>The masks themselves are not removed.</summary>
    public static void Clear()
    {
        AllHighLightedComponents.ForEach(GuiSettingsZL.Remove);
        AllHighLightedComponents.Clear();
    }
}
