namespace Gloamcraft.Framework;

/// <summary>Other components on the same scene object: the widget, the layout settings and the size synchronisation.</summary>
public partial class NComponent
{
    /// <summary>The result is cached, even if there is no widget.</summary>
    public UIWidget? Widget
    {
        get
        {
            if (!lazyWidget.IsAssigned)
                lazyWidget = GetComponent<UIWidget>();
            return lazyWidget;
        }
    }

    public UISprite? Sprite => Widget as UISprite;
    public UITexture? Texture => Widget as UITexture;
    public UILabel? Label => Widget as UILabel;
    public UIImageWidget? Image => Widget as UIImageWidget;

    /// <summary>The result is cached, even if there are no settings.</summary>
    public NLayoutSettings? LayoutSettings
    {
        get
        {
            if (!layoutSettings.IsAssigned)
                layoutSettings = GetComponent<NLayoutSettings>();
            return layoutSettings;
        }
    }

    /// <summary>Whether the parent's layout places this component.</summary>
    public bool IncludeInLayout
    {
        get => includeInLayout && !ShouldBeHiddenDueToScreenSize;
        set => includeInLayout = value;
    }

    /// <summary>
    /// Returns the component's widget of this type. A missing widget is created, and one of another type is replaced.
    /// </summary>
    public virtual WidgetType? SetWidget<WidgetType>()
        where WidgetType : UIWidget
    {
        if (Widget is not WidgetType)
        {
            RemoveCurrentWidget();
            lazyWidget = GetComponent<WidgetType>() ?? SceneObject.AddComponent<WidgetType>();
            SyncWidget(Widget);
        }

        return Widget as WidgetType;
    }

    public void RemoveCurrentWidget()
    {
        if (Widget is not { } widget)
            return;
        Destroy(widget);
        lazyWidget = null;
    }

    /// <summary>Applies the component's state to the widget.</summary>
    public void SyncWidget(UIWidget? widget)
    {
        if (!widget.Alive())
            return;
        widget.IsVisible = GlobalVisible;
        widget.Width = Width;
        widget.Height = Height;
        SetWidgetPanel(widget, PanelThatDrawsMe);
    }

    public NLayoutSettings? AddSettings(Type layoutSettingsType)
    {
        RemoveAllSettings();
        layoutSettings = SceneObject.AddComponent(layoutSettingsType) as NLayoutSettings;
        return layoutSettings;
    }

    public SettingType AddSettings<SettingType>()
        where SettingType : NLayoutSettings =>
        (SettingType)AddSettings(typeof(SettingType))!;

    public void RemoveAllSettings()
    {
        var all = TemporaryLists.Fetch<NLayoutSettings>();
        SceneObject.GetComponents(all);
        foreach (var settings in all)
            DestroyNow(settings);
        TemporaryLists.Release(all);
        layoutSettings = null;
    }

    public override void SyncWidth(float newWidth)
    {
        if (SyncSizeAddon is not { } addon || !MayFollow(addon))
            return;
        Resize(Scalar.Clamp(newWidth, addon.MinWidth, addon.MaxWidth), Height);
        Parent?.ForceResize();
    }

    public override void SyncHeight(float newHeight)
    {
        if (SyncSizeAddon is not { } addon || !MayFollow(addon))
            return;
        Resize(Width, Scalar.Clamp(newHeight, addon.MinHeight, addon.MaxHeight));
        Parent?.ForceResize();
    }

    protected override void WidthChanged()
    {
        if (Widget is { } widget)
            widget.Width = Width;
    }

    protected override void HeightChanged()
    {
        if (Widget is { } widget)
            widget.Height = Height;
    }

    protected override void SizeChanged()
    {
        if (Widget is not { } widget)
            return;
        widget.Width = Width;
        widget.Height = Height;
    }

    protected override void OnComponentInvalidated() => Widget?.MarkAsChanged(false);

    private static bool MayFollow(SyncSizeAddon addon) =>
        addon.Alive() && addon.SyncEnabled && !(IgnoreApproximatelyChecks && NApplication.IsPlaying);

    // The widget stores its alpha relative to that of the panel, so the panel must be set first.
    private void SetWidgetPanel(UIWidget widget, UIBasePanel? panel)
    {
        widget.Panel = panel;
        widget.Alpha = GlobalAlpha;
    }
}
