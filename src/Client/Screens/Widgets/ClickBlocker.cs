namespace Gloamcraft.Client;

/// <summary>
/// Blocks all input while something must not be interrupted. Each call of <see cref="Show"/> must be followed by a call of
/// <see cref="Hide"/>.
/// </summary>
public sealed class ClickBlocker : NGroup
{
    public const string TemplatePath = "UIPrefabs/Tutorial/ClickBlocker";

    private static ClickBlocker? instance;
    private static int count;

    [Authored(Required = true)] private NGroup tapToContinueGroup;
    [Authored(Required = true)] private NLocalizedLabel tapToContinueLabel;

    public NGroup TapToContinueGroup => tapToContinueGroup;
    public NLocalizedLabel TapToContinueLabel => tapToContinueLabel;

    /// <summary>Creates a separate blocker for the caller, which is not counted.</summary>
    public static ClickBlocker Create()
    {
        var layer = TopLayersManager.Instance.GetLayerHolder(PanelDepths.Instance.MaximumPanelDepth);
        var blocker = layer.InstantiateChild<ClickBlocker>(TemplatePath)!;
        FullScreenAddon.AddTo(blocker);
        return blocker;
    }

    public static ClickBlocker Show()
    {
        if (!instance.Alive())
        {
            // If the blocker was destroyed with its scene, the earlier requests are no longer valid.
            count = 0;
            instance = Create();
        }
        instance.VisibleAndEnabled = true;
        instance.tapToContinueGroup.VisibleAndEnabled = false;
        count++;
        return instance;
    }

    public static void Hide()
    {
        if (count == 0 || --count > 0)
            return;
        instance.OrNull()?.SceneObject.Destroy();
        instance = null;
    }
}
