namespace Gloamcraft.Framework;

/// <summary>The root of all popups, and the depths of their panels.</summary>
public partial class PopupManager
{
    /// <summary>The original depth of each panel, by instance id.</summary>
    private readonly Dictionary<long, int> panelOriginalData = [];
    private NRoot? popupHolder;
    private int firstFreePanelDepth;

    /// <summary>The parent of all popups.</summary>
    public NRoot PopupHolder
    {
        get
        {
            if (ShowHolder())
                return popupHolder!;
            // Some code has hidden the parent of all popups. It is visible again now, so the next attempt will succeed.
            throw new InvalidOperationException("Popup holder visible and enabled properties are false.");
        }
    }

    /// <summary>Returns the highest depth of the popup's panels, or a depth below all popups when it has no panel.</summary>
    public static int GetMaximumPanelDepth(NComponent popup)
    {
        var highest = PanelDepths.Instance.PopupMinimum - 1;
        foreach (var panel in PanelsOf(popup))
            highest = Math.Max(highest, panel.depth);
        return highest;
    }

    /// <summary>Assigns new depths to this popup and all popups above it.</summary>
    public void SignalThatPanelIsAddedToPopup(NComponent popup)
    {
        var index = popupList.IndexOf(popup);
        if (index < 0)
            return;
        firstFreePanelDepth = index == 0 ? PanelDepths.Instance.PopupMinimum : GetMaximumPanelDepth(popupList[index - 1]) + 1;
        for (; index < popupList.Count; index++)
        {
            if (!popupList[index].Alive())
                continue;
            RecordPanels(popupList[index]);
            var panels = PanelsOf(popupList[index]);
            panels.Sort((a, b) => panelOriginalData[a.InstanceId].CompareTo(panelOriginalData[b.InstanceId]));
            AssignDepths(popupList[index], panels, index + 1);
        }
    }

    /// <summary>Returns the popup's own panel and those of its active descendants.</summary>
    private static List<UIPanel> PanelsOf(NComponent popup) => popup.SceneObject.GetComponentsInChildren<UIPanel>();

    private void RecordPanels(NComponent popup)
    {
        foreach (var panel in PanelsOf(popup))
            panelOriginalData.TryAdd(panel.InstanceId, panel.depth);
    }

    private void AssignPanelDepths(NComponent popup)
    {
        var panels = PanelsOf(popup);
        panels.Sort((a, b) => a.depth.CompareTo(b.depth));
        AssignDepths(popup, panels, popupList.Count);
    }

    /// <summary>
    /// Assigns depths to the panels. The panel of the root draws the dimmed background, so it is placed directly below the popup.
    /// </summary>
    private void AssignDepths(NComponent popup, List<UIPanel> panels, int place)
    {
        popupHolder!.PanelAddon!.depth = firstFreePanelDepth++;
        foreach (var panel in panels)
            panel.depth = firstFreePanelDepth++;
        popup.Z = PopupSettings.Instance.PopupZStep * place;
    }

    /// <summary>
    /// Called after every change of the stack. It enables only the top popup, and places the dimmed background directly below it.
    /// </summary>
    private void UpdateHolder()
    {
        popupList.RemoveAll(static popup => !popup.Alive());
        ShowHolder();
        firstFreePanelDepth = PanelDepths.Instance.PopupMinimum;
        for (var i = 0; i < popupList.Count; i++)
        {
            var popup = popupList[i];
            var isTop = i == popupList.Count - 1;
            if (isTop)
                popupHolder!.PanelAddon!.depth = firstFreePanelDepth;
            popup.Enabled = isTop;
            foreach (var panel in PanelsOf(popup))
            {
                if (panel.depth >= firstFreePanelDepth)
                    firstFreePanelDepth = panel.depth + 1;
            }
        }
        UpdateBackground();
    }

    private void UpdateBackground()
    {
        if (popupHolder!.Background is { } background)
            background.VisibleAndEnabled = popupList.Count > 0;
    }

    /// <summary>Creates the root if it is missing. Returns false when the root was hidden.</summary>
    private bool ShowHolder()
    {
        if (!popupHolder.Alive())
            CreatePopupHolder();
        if (popupHolder!.VisibleAndEnabled)
            return true;
        popupHolder.VisibleAndEnabled = true;
        return false;
    }

    private void CreatePopupHolder()
    {
        var settings = PopupSettings.Instance;
        popupHolder = NRootCreator.CreateNRoot(GuiSettings.Instance.GuiLayer, "PopupHolder");
        popupHolder.SetLayout<NAspectRatioLayout>();
        popupHolder.ContentPaddingLeft = settings.ScreenMarginLeft + DisplayChangeMonitor.SafeAreaLeft;
        popupHolder.ContentPaddingRight = settings.ScreenMarginRight + DisplayChangeMonitor.SafeAreaRight;
        popupHolder.ContentPaddingTop = settings.ScreenMarginTop + DisplayChangeMonitor.SafeAreaTop;
        popupHolder.ContentPaddingBottom = settings.ScreenMarginBottom + DisplayChangeMonitor.SafeAreaBottom;
        popupHolder.Z = settings.PopupHolderZPosition;
        popupHolder.HasPanelAddon = true;
        popupHolder.PanelAddon!.depth = PanelDepths.Instance.PopupMinimum;
        var background = CreateBackground(popupHolder);
        popupHolder.Background = background;
        background.SetAsLastSibling();
        UpdateBackground();
        firstFreePanelDepth = PanelDepths.Instance.PopupMinimum;
        popupHolder.UpdateLocalScale();
        popupHolder.ForceScreenChange();
    }

    private static NComponent CreateBackground(NRoot holder)
    {
        var path = SkinSettings.Instance.BackgroundDisablerPath;
        if (!string.IsNullOrWhiteSpace(path)
            && GuiUtil.InstantiateNComponent(
                holder, NResources.Load<SceneObject>(path)?.GetComponent<NComponent>()) is { } background)
        {
            return background;
        }
        background = holder.SceneObject.AddChild<NComponent>("Background");
        background.SceneObject.AddComponent<BackgroundDisabler>();
        return background;
    }
}
