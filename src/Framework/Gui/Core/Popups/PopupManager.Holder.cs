namespace Gloamcraft.Framework;

/// <summary>The root of all popups, and the depths of their panels.</summary>
public partial class PopupManager
{
    /// <summary>The depth that each panel had when it was first seen, by instance id.</summary>
    private readonly Dictionary<long, int> panelOriginalData = [];
    private NRoot? popupHolder;
    private int firstFreePanelDepth;

    /// <summary>New popups are made under it.</summary>
    public NRoot PopupHolder
    {
        get
        {
            if (ShowHolder())
                return popupHolder!;
            // Somebody hid what all popups stand on. It is mended, so the next attempt succeeds.
            throw new InvalidOperationException("Popup holder visible and enabled properties are false.");
        }
    }

    /// <summary>The highest depth among the popup's panels; below all popups when it has none.</summary>
    public static int GetMaximumPanelDepth(NComponent popup)
    {
        var highest = PanelDepths.Instance.PopupMinimum - 1;
        foreach (var panel in PanelsOf(popup))
            highest = Math.Max(highest, panel.depth);
        return highest;
    }

    /// <summary>Hands out depths again, from this popup upwards.</summary>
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
            HandOutDepths(popupList[index], panels, index + 1);
        }
    }

    /// <summary>The popup's own panel and those of its active descendants.</summary>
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
        HandOutDepths(popup, panels, popupList.Count);
    }

    /// <summary>The root's panel draws the dimming background: it comes right below the popup.</summary>
    private void HandOutDepths(NComponent popup, List<UIPanel> panels, int place)
    {
        popupHolder!.PanelAddon!.depth = firstFreePanelDepth++;
        foreach (var panel in panels)
            panel.depth = firstFreePanelDepth++;
        popup.Z = PopupSettings.Instance.PopupZStep * place;
    }

    /// <summary>After every change of the stack: only the top popup is enabled, with the background right below it.</summary>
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

    /// <summary>Makes the root when it is missing; false when it was hidden.</summary>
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
