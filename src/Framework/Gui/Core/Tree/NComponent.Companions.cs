namespace Gloamcraft.Framework;

/// <summary>What sits beside a component on its scene object: widget, layout settings, size sync.</summary>
public partial class NComponent
{
    /// <summary>Looked up once, also when there is none.</summary>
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

    /// <summary>Looked up once, also when there are none.</summary>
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

    /// <summary>Makes sure that a widget of this kind draws the component; another one goes.</summary>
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

    /// <summary>Gives the widget everything it shows of its component.</summary>
    public void SyncWidget(UIWidget? widget)
    {
        if (!widget.Alive())
            return;
        widget.IsVisible = GlobalVisible;
        widget.Width = Width;
        widget.Height = Height;
        HandToPanel(widget, PanelThatDrawsMe);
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

    // A widget keeps its alpha relative to its panel's, so the alpha goes in after the panel.
    private void HandToPanel(UIWidget widget, UIBasePanel? panel)
    {
        widget.Panel = panel;
        widget.Alpha = GlobalAlpha;
    }
}
