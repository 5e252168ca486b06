namespace Gloamcraft.Client;

/// <summary>
/// The overlays that tutorials use: the animated hand, the tutor, masks that darken the screen, and a click blocker. Each is
/// created on first use and destroyed with its scene.
/// </summary>
public static partial class TutorialOverlay
{
    public const string MaskPath = "UIPrefabs/Tutorial/TutorialHighlightController";
    public const string TutorPath = "UIPrefabs/Tutorial/TutorialTutor00";

    private const float MaskAlpha = 0.7f;

    private static readonly TrackingPool<HighlightController> ControllerPool =
        new(() => Create<HighlightController>(MaskPath, Depths.TutorialBackground), 0,
            mask => mask.OrNull()?.VisibleAndEnabled = false);

    private static TutorHint? tutor;

    public enum ScreenPosition
    {
        LeftCenter = 0,
        RightCenter = 1,
        TopCenter = 2,
        BottomCenter = 3,
        Center = 4,
    }

    internal static PanelDepthsZl Depths => PanelDepthsZl.Instance!;

    public static HighlightController HighlightComponent(Bounds2D bounds)
    {
        var mask = FetchMask();
        mask.HighlightComponent(bounds);
        return mask;
    }

    public static HighlightController HighlightComponent(NComponent component) =>
        HighlightComponent(NComponentPositioningHelper.BoundsToRootSpace(component));

    /// <summary>Shows a mask without an opening.</summary>
    public static HighlightController ShowBackgroundHighlight(bool visible)
    {
        var mask = FetchMask();
        mask.ShowNoHighlight();
        mask.Visible = visible;
        return mask;
    }

    /// <summary>Has no effect if <see cref="ClearAll"/> has already removed the mask.</summary>
    public static void HideHighlight(HighlightController mask)
    {
        if (ControllerPool.ActiveItems.Contains(mask))
            ControllerPool.Release(mask);
    }

    public static TutorHint ShowTutor(string textKey, ScreenPosition position, params string[] args)
    {
        tutor = tutor.OrNull() ?? Create<TutorHint>(TutorPath, Depths.TutorialHint1);
        tutor.VisibleAndEnabled = true;
        tutor.Show(textKey, args);
        var (across, down) = position switch
        {
            ScreenPosition.LeftCenter => (0.25f, 0.5f),
            ScreenPosition.RightCenter => (0.75f, 0.5f),
            ScreenPosition.TopCenter => (0.5f, 0.25f),
            ScreenPosition.BottomCenter => (0.5f, 0.75f),
            _ => (0.5f, 0.5f),
        };
        tutor.MoveTo(
            Start(across, tutor.Width, DisplayChangeMonitor.ScreenWidth),
            Start(down, tutor.Height, DisplayChangeMonitor.ScreenHeight));
        return tutor;

        static float Start(float share, float size, float screen) =>
            MathF.Max(0, MathF.Min(share * screen - size / 2, screen - size));
    }

    public static void HideTutor() => tutor.OrNull()?.VisibleAndEnabled = false;

    /// <summary>Removes everything except the click blocker.</summary>
    public static void ClearAll()
    {
        HideTutor();
        HideHand();
        ControllerPool.ReleaseAll();
        ControllerPool.Clear();
        TowerHighlightController.Hide();
        TutorialHighlightController.Clear();
        TutorialHintRenderer.HideBoth();
    }

    internal static T Create<T>(string path, int panelDepth)
        where T : NComponent => TopLayersManager.Instance.GetLayerHolder(panelDepth).InstantiateChild<T>(path)!;

    private static HighlightController FetchMask()
    {
        var mask = ControllerPool.Fetch();
        while (!mask.Alive())
            mask = ControllerPool.Fetch();
        mask.VisibleAndEnabled = true;
        mask.Alpha = MaskAlpha;
        FullScreenAddon.AddTo(mask);
        return mask;
    }
}
