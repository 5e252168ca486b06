namespace Gloamcraft.Framework;

/// <summary>Shows the hints of all screens.</summary>
public class HintOverlay : PointingOverlay
{
    public static readonly EventType HintClicked = EventManager.CreateEventType("HintClicked");

    private static HintOverlay? instance;

    /// <summary>Created from the skin's template when it is needed, and again after a scene load has destroyed it.</summary>
    public static HintOverlay Instance =>
        instance.Alive() ? instance : instance = Create<HintOverlay>(SkinSettings.Instance.HintOverlayPath, "HintOverlayPath");

    protected override void Init()
    {
        base.Init();
        MyComponent.PanelAddon!.depth = PanelDepths.Instance.HintOverlayLayer;
        fadeInOutAnimationDuration = 0.4f;
        bounceInAnimationDuration = 0.4f;
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(hintGroup!, MouseEvents.OnClick, OnHintClicked);
    }

    private void OnHintClicked()
    {
        if (!currentComponent.Alive())
            HideHint();
        Dispatch(HintClicked, new EventArgs(this, true, true));
    }
}
