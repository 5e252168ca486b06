namespace Gloamcraft.Client;

/// <summary>
/// Manages the hints, which are small explanations next to components. It has the list of visible hints, and one invisible
/// blocker that receives the click that closes the newest hint.
/// </summary>
public class HintController : GenericSingleton<HintController>
{
    public enum CloseStrategy
    {
        /// <summary>A click anywhere closes the hint and has no other effect.</summary>
        OnDisablerClicked = 0,

        /// <summary>The hint is closed only by code.</summary>
        Custom = 1,

        AnyClick = 2,
        AnyClickOrDrag = 3,
    }

    /// <summary>The newest hint is last. A hint that has closed itself stays in the list until it is destroyed.</summary>
    private readonly List<HintRenderer> activeHints = [];

    private NComponent? backgroundDisabler;

    public HintRenderer? TopHint => activeHints.Count > 0 ? activeHints[^1] : null;

    public static NGroup GetHolder() => TopLayersManager.Instance.GetLayerHolder(PanelDepths.Instance.HintOverlayLayer);

    /// <param name="anchorPoint">In the coordinates of the GUI root.</param>
    public HintRenderer Show(object data, string hintTemplatePath, Vector2 anchorPoint)
    {
        var holder = GetHolder();
        CloseAllHints(open => !open.CanCoexistWithOtherHints);
        var hint = (HintRenderer)GuiUtil.InstantiateNComponent(holder, hintTemplatePath)!;
        activeHints.Add(hint);
        hint.SetAsFirstSibling();
        hint.Data = data;
        hint.MoveToPosition(anchorPoint);
        RefreshBackgroundDisabler();
        return hint;
    }

    public void Close(HintRenderer hint)
    {
        if (!hint.Alive())
            RemoveDeadRenderers();
        else if (!hint.IsClosed)
            hint.Close();
        else
            RefreshBackgroundDisabler();
    }

    /// <summary>With <paramref name="force"/>, hints that normally close in another way are closed too.</summary>
    public void CloseAll(bool force) => CloseAllHints(hint => force || IsBlocking(hint));

    public void CloseAllHints(Predicate<HintRenderer>? predicate = null)
    {
        RemoveDeadRenderers();
        foreach (var hint in activeHints.FindAll(predicate ?? (_ => true)))
        {
            hint.Close();
            activeHints.Remove(hint);
        }
        RefreshBackgroundDisabler();
    }

    public void RemoveDeadRenderers() => activeHints.RemoveAll(hint => !hint.Alive());

    public void RefreshBackgroundDisabler()
    {
        RemoveDeadRenderers();
        if (activeHints.FindLast(IsBlocking) is not { } hint)
        {
            backgroundDisabler.OrNull()?.VisibleAndEnabled = false;
            return;
        }
        if (!backgroundDisabler.Alive())
            backgroundDisabler = CreateBackgroundDisabler();
        backgroundDisabler.VisibleAndEnabled = true;
        backgroundDisabler.Resize(GetHolder().Width, GetHolder().Height);
        backgroundDisabler.SetAsLastSibling();
        backgroundDisabler.SiblingIndex = hint.SiblingIndex;
    }

    /// <summary>Without this update, the blocker of a hint that has timed out would stay and consume the next click.</summary>
    internal void OnHintDestroyed(HintRenderer hint)
    {
        activeHints.Remove(hint);
        if (backgroundDisabler.Alive())
            RefreshBackgroundDisabler();
    }

    private static bool IsBlocking(HintRenderer hint) => hint.CloseStrategy == CloseStrategy.OnDisablerClicked;

    private NComponent CreateBackgroundDisabler()
    {
        var blocker = GuiUtil.InstantiateNComponent<NComponent>(GetHolder(), "backgroundDisabler");
        blocker.Clickable = true;
        blocker.Subscribe(MouseEvents.OnClick, () => CloseAll(false));
        return blocker;
    }
}
