namespace Gloamcraft.Framework;

public partial class Toaster
{
    private const float FadeDuration = 0.3f;
    private const int ToastViewComponentZValue = -250;

    /// <summary>The distance over which a message slides up when it appears.</summary>
    private static readonly DimensionVector2 AnimationPositionOffset = new(new Dimension(0f), new Dimension(10f));
    private static readonly Dimension LabelPreferedMaxWidth = new(0f, 50f);

    private NGroup? toastViewComponent;
    private Vector2 targetPositionOfToastBottomCenter;
    private NAnimation? fadeInAnimation;
    private Action? startFadeOut;
    private ITimerInfo? closingToastTimer;

    /// <summary>Created when it is first used, and again when it was destroyed with its layer.</summary>
    public NGroup ToastViewComponent =>
        toastViewComponent.Alive() ? toastViewComponent : toastViewComponent = CreateToastView();

    /// <summary>In actual pixels.</summary>
    public static float CalculateLabelMaxWidth() =>
        Scalar.Clamp(LabelPreferedMaxWidth.ActualValue, 0.4f * Screen.Width, 0.8f * Screen.Width);

    public static void ExpandGroupToMatchLabel(NGroup group, NLabel label) => group.Resize(
        label.Width + group.ContentPaddingLeft + group.ContentPaddingRight + 2f,
        label.Height + group.ContentPaddingTop + group.ContentPaddingBottom);

    private static NGroup CreateToastView()
    {
        var depth = PanelDepths.Instance.ToastLayer;
        var layer = TopLayersManager.Instance.GetLayerHolder(depth);
        var path = SkinSettings.Instance.ToastPath;
        var view = GuiUtil.InstantiateNComponent(layer, NResources.Load<SceneObject>(path)?.GetComponent<NGroup>()) as NGroup
            ?? throw new InvalidOperationException($"There is no group for toasts at {path}.");
        view.Alpha = 0f;
        view.Clickable = true;
        view.HasPanelAddon = true;
        view.PanelAddon!.depth = depth;
        if (GuiSettings.Instance.UseOrthographicCamera)
            view.Z = ToastViewComponentZValue;
        var label = view.MainLabel!.Label!;
        label.FitToTextHorizontally = true;
        label.FitToTextVertically = true;
        return view;
    }

    private void Show(ToastMessage message)
    {
        var view = ToastViewComponent;
        UpdateView(view, message);
        var end = targetPositionOfToastBottomCenter - new Vector2(view.Width / 2f, view.Height);
        var start = end + AnimationPositionOffset.Vector2;
        view.Enabled = true;
        fadeInAnimation = view.AddAnimation01(
            t => Place(view, t, start, end), EasingFunctions.EaseInQuartic, FadeDuration, callback: OnFadeInAnimationFinished);
        closingToastTimer = NTimer.Start(CalculateDurationForMessage(message.Text) + FadeDuration, CloseToast);
        startFadeOut = () =>
        {
            var alpha = view.Alpha;
            view.AddAnimation(
                t => Place(view, t, start, end), EasingFunctions.EaseInQuartic, alpha, 0f, alpha * FadeDuration,
                callback: OnFadeOutAnimationFinished);
        };
    }

    private void UpdateView(NGroup view, ToastMessage message)
    {
        var label = view.MainLabel!;
        label.Label!.MaxWidth = CalculateLabelMaxWidth();
        label.Label.Text = message.Text;
        if (label.Label.HasChanged)
            label.Label.ProcessTextImmediately();
        ExpandGroupToMatchLabel(view, label);
        targetPositionOfToastBottomCenter = message.Cause.Alive() && PlaceOver(message.Cause.ScreenRect, view) is { } place
            ? place
            : new Vector2(Screen.Width / 2f, Screen.Height * SkinSettings.Instance.ToastVerticalPositionRelativeToScreen);
    }

    /// <summary>
    /// Returns a position above the clicked component, or below it when there is no space above. The message is placed on a
    /// large component, because it could otherwise cover the header or other buttons. Returns null for a component that is higher
    /// than half the screen.
    /// </summary>
    private static Vector2? PlaceOver(Rect clicked, NGroup view)
    {
        var gap = AnimationPositionOffset.Vector2.y;
        if (clicked.height > Screen.Height / 2f)
            return null;
        var bottom = clicked.y - gap;
        if (clicked.height > Screen.Height / 3f)
            bottom = clicked.y + (clicked.height + view.Height) / 2f;
        else if (bottom < view.Height + gap)
            bottom = clicked.y + clicked.height + gap + view.Height;
        var side = view.Width / 2f + gap;
        return new Vector2(Math.Clamp(clicked.x + clicked.width / 2f, side, Math.Max(side, Screen.Width - side)), bottom);
    }

    private static void Place(NGroup view, float t, Vector2 start, Vector2 end)
    {
        view.Alpha = t;
        view.MoveTo(start + (end - start) * t);
    }

    private void OnFadeInAnimationFinished()
    {
        fadeInAnimation = null;
        ToastViewComponent.CameraEventManager?.Subscribe(MouseEvents.OnClick, OnAnywhereClick);
    }

    private void OnAnywhereClick() => CloseToast();

    private void CloseToast()
    {
        if (toastViewComponent.Alive())
        {
            toastViewComponent.CameraEventManager?.Unsubscribe(MouseEvents.OnClick, OnAnywhereClick);
            toastViewComponent.Enabled = false;
        }
        NAnimator.StopAndClearAnimation(ref fadeInAnimation, skipCallback: true);
        var fadeOut = startFadeOut;
        startFadeOut = null;
        NTimer.TerminateAndClear(ref closingToastTimer);
        if (toastViewComponent.Alive())
            fadeOut?.Invoke();
    }

    private void OnFadeOutAnimationFinished() => ForgetCurrentMessage();

    /// <summary>Continues with the next message when the view was destroyed with its scene or could not be created.</summary>
    private void ForgetLostToast()
    {
        if (currentMessage == null || toastViewComponent.Alive())
            return;
        NTimer.TerminateAndClear(ref closingToastTimer);
        fadeInAnimation = null;
        startFadeOut = null;
        ForgetCurrentMessage();
    }
}
