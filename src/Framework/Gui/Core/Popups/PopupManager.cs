namespace Gloamcraft.Framework;

/// <summary>
/// Manages the stack of open popups. They have a common root above the scene, which dims everything below the top popup. Only the
/// top popup gets input.
/// </summary>
public partial class PopupManager : GenericSingleton<PopupManager>
{
    /// <summary>The popups from bottom to top.</summary>
    private readonly List<NComponent> popupList = [];

    protected PopupManager()
    {
        MainThreadInvoker.Invoke(() => Navigation.Instance.Subscribe(Navigation.SceneLoaded, OnSceneLoaded));
        NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, Clear);
    }

    public NComponent? TopPopup => popupList.Count > 0 ? popupList[^1] : null;
    public Popup? TopPopupAddon => AddonOf(TopPopup);
    public IReadOnlyList<NComponent> OpenedPopups => popupList;
    public bool PopupsAreActive => popupList.Count > 0;
    public bool IsAnyPopupOpened => popupList.Count > 0;

    public bool IsPopupOpened(NComponent popup) => popupList.Contains(popup);

    public NComponent? NextPopup(NComponent popup) => At(popupList.IndexOf(popup) is var index and >= 0 ? index + 1 : -1);

    public NComponent? BehindPopup(NComponent popup) => At(popupList.IndexOf(popup) - 1);

    /// <summary>Returns the lowest popup that contains the panel.</summary>
    public NComponent? FindParentPopup(UIPanel panel) =>
        popupList.Find(popup => popup.Alive() && panel.Transform.IsChildOf(popup.Transform));

    /// <summary>Adds a popup on top of the others.</summary>
    public void OpenPopup(NComponent? popup)
    {
        if (!popup.Alive())
            throw new InvalidOperationException("Open popup failed because popup is null.");
        var holder = PopupHolder;
        BackButtonNavigation.Instance.Register(popup, component => ClosePopupAndAllAbove(component));
        popup.Subscribe(PopupEvents.Close, OnPopupClosed);
        popup.Parent = holder;
        popupList.Add(popup);
        RecordPanels(popup);
        AssignPanelDepths(popup);
        UpdateHolder();
        popup.SetAsFirstSibling();
        holder.ForceResize();
    }

    /// <summary>Runs the default action of the top popup, which usually closes it.</summary>
    public void CloseTopPopup()
    {
        if (TopPopup is not { } top)
        {
            UpdateHolder();
            return;
        }
        if (AddonOf(top) is { } addon)
        {
            addon.PerformDefaultAction();
            return;
        }
        CleanUp(top);
        if (top.Alive())
            top.SceneObject.Destroy();
    }

    /// <summary>Returns whether the popup was open.</summary>
    public bool ClosePopupAndAllAbove(NComponent? popup) => popup != null && CloseFrom(popupList.LastIndexOf(popup));

    /// <summary>Closes the topmost popup of this class and all popups above it.</summary>
    public bool ClosePopupAndAllAbove<T>()
        where T : Popup =>
        CloseFrom(popupList.FindLastIndex(popup => AddonOf(popup) is T));

    /// <summary>Removes all popups and destroys their root.</summary>
    public void Clear()
    {
        panelOriginalData.Clear();
        firstFreePanelDepth = 0;
        if (popupHolder.Alive())
            popupHolder.SceneObject.Destroy();
        popupHolder = null;
        popupList.Clear();
    }

    private static Popup? AddonOf(NComponent? popup) => popup.OrNull()?.GetComponent<Popup>();

    private NComponent? At(int index) => index >= 0 && index < popupList.Count ? popupList[index] : null;

    private bool CloseFrom(int index)
    {
        if (index < 0)
            return false;
        // Each call affects the popup that is on top at that time.
        for (var left = popupList.Count - index; left > 0; left--)
            CloseTopPopup();
        return true;
    }

    private void OnPopupClosed(EventArgs args)
    {
        if (args.CurrentTarget is NComponent popup)
            CleanUp(popup);
    }

    private void CleanUp(NComponent popup)
    {
        popupList.Remove(popup);
        BackButtonNavigation.Instance.Unregister(popup);
        if (popup.Alive())
            popup.Unsubscribe(PopupEvents.Close, OnPopupClosed);
        UpdateHolder();
    }

    /// <summary>
    /// Removes the popups that were destroyed with the old scene. The new scene may have opened others already.
    /// </summary>
    private void OnSceneLoaded()
    {
        foreach (var popup in popupList)
        {
            if (!popup.Alive())
                BackButtonNavigation.Instance.Unregister(popup);
        }
        popupList.RemoveAll(static popup => !popup.Alive());
        if (popupList.Count == 0)
            Clear();
    }
}
