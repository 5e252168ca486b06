namespace Gloamcraft.Framework;

/// <summary>
/// The one owner of the back key. A press goes to the registered component that is drawn highest, when that is switched on;
/// else it goes a step back inside the program, asks whether the player wants to leave, or tells whoever listens.
/// </summary>
public class BackButtonNavigation : GenericSingletonEventDispatcher<BackButtonNavigation>
{
    public static readonly EventType ApplicationQuited = EventManager.CreateEventType("ApplicationQuited");
    public static readonly EventType BackButtonClicked = EventManager.CreateEventType("BackButtonClicked");

    private readonly Dictionary<NComponent, Action<NComponent>?> registeredComponents = [];
    private KeyCode backButtonKeyCode = KeyCode.Escape;
    private AlertPopup? appCloseConfirmPopup;

    /// <summary>The input manager goes with the program's end, and a new one comes with the next start.</summary>
    private InputEventManager? input;

    protected BackButtonNavigation() => Listen();

    /// <summary>Whether registered components get the key.</summary>
    public virtual bool IsHandlingBackButtonClickAllowedByAnyRegisteredComponent { get; set; }

    /// <summary>Whether the question to leave is never asked. One that stands open is taken back.</summary>
    public bool DisableClosingApplication
    {
        get;
        set
        {
            field = value;
            if (value)
                TakeQuestionBack();
        }
    }

    /// <summary>Where no popup is open: goes a step back, or returns that there is none.</summary>
    public Func<bool>? StepBack { get; set; }

    public virtual bool IsOpeningQuitApplicationConfirmationPopupAllowed =>
        !DisableClosingApplication && PlatformInfo.IsAndroidPlatform && PopupManager.Instance.TopPopup == null;

    /// <summary>Clicks the component.</summary>
    public static void DefaultBackButtonHandler(NComponent? component)
    {
        if (component.Alive())
            component.Dispatch(MouseEvents.OnClick, new ClickArgs(component, false, true, true));
    }

    public void SetBackButtonKeyCode(KeyCode keyCode)
    {
        if (keyCode == backButtonKeyCode)
            return;
        input.OrNull()?.UnsubscribeFromKey(backButtonKeyCode, OnBackButtonClicked);
        (backButtonKeyCode, input) = (keyCode, null);
        Listen();
    }

    /// <summary>Subscribes to the key, once for each input manager.</summary>
    public void Listen()
    {
        if (input.Alive())
            return;
        input = InputEventManager.Instance;
        input.SubscribeToKey(backButtonKeyCode, OnBackButtonClicked);
    }

    /// <summary>Each component once. Without a handler the back key clicks it.</summary>
    public void Register(NComponent? component, Action<NComponent>? handler)
    {
        ForgetTheDestroyed();
        if (component.Alive())
            registeredComponents.Add(component, handler);
    }

    public void Unregister(NComponent? component)
    {
        if (component is not null)
            registeredComponents.Remove(component);
    }

    public virtual void OnBackButtonClicked(NEvent pressed)
    {
        if (pressed.type != GuiEventType.KeyDown)
            return;
        if (IsHandlingBackButtonClickAllowedByAnyRegisteredComponent && FindReceiver() is { } receiver)
            (registeredComponents[receiver] ?? DefaultBackButtonHandler)(receiver);
        else if (appCloseConfirmPopup.Alive())
            TakeQuestionBack();
        else if (PopupManager.Instance.TopPopup == null && StepBack?.Invoke() == true)
            return;
        else if (IsOpeningQuitApplicationConfirmationPopupAllowed)
            AskWhetherToQuit();
        else
            Dispatch(BackButtonClicked);
    }

    /// <summary>Of two components the one drawn higher; hidden and disabled ones don't count.</summary>
    protected virtual NComponent? GetComponentWithHigherPriority(NComponent? first, NComponent? second)
    {
        if (!Counts(first))
            return Counts(second) ? second : null;
        return Counts(second) && second!.PanelThatDrawsMe!.depth >= first!.PanelThatDrawsMe!.depth ? second : first;
    }

    private static bool Counts(NComponent? component) =>
        component.Alive() && component.PanelThatDrawsMe.Alive() && component.VisibleAndEnabled;

    private NComponent? FindReceiver()
    {
        NComponent? receiver = null;
        foreach (var component in registeredComponents.Keys)
            receiver = GetComponentWithHigherPriority(receiver, component);
        return receiver;
    }

    private void TakeQuestionBack()
    {
        if (appCloseConfirmPopup.Alive())
            PopupManager.Instance.ClosePopupAndAllAbove(appCloseConfirmPopup.MyComponent);
    }

    private void AskWhetherToQuit() => appCloseConfirmPopup = AlertPopup.Show(
        AlertPopupInfo.YesNoPopup with
        {
            Title = NLocalization.Get("Confirm_exit"),
            Message = NLocalization.Get("Confirm_exit_text"),
            CancelButtonString = NLocalization.Get("confirm_exit_cancel_button"),
            ConfirmButtonString = NLocalization.Get("confirm_exit_confirm_button"),
            ConfirmIsFarewell = true,
        },
        OnQuitAppConfirmed);

    private void OnQuitAppConfirmed(PopupButtonType answer)
    {
        appCloseConfirmPopup = null;
        if (answer == PopupButtonType.Confirm)
            Host.Quit();
    }

    /// <summary>Popups die with their scene without a word.</summary>
    private void ForgetTheDestroyed()
    {
        foreach (var component in new List<NComponent>(registeredComponents.Keys))
        {
            if (!component.Alive())
                registeredComponents.Remove(component);
        }
    }
}
