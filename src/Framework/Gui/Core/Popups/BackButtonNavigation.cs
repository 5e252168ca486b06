namespace Gloamcraft.Framework;

/// <summary>
/// Handles the back key. If this is enabled, the key is sent to the topmost registered component. Otherwise it goes back inside
/// the program, asks whether the player wants to quit, or raises an event.
/// </summary>
public class BackButtonNavigation : GenericSingletonEventDispatcher<BackButtonNavigation>
{
    public static readonly EventType ApplicationQuited = EventManager.CreateEventType("ApplicationQuited");
    public static readonly EventType BackButtonClicked = EventManager.CreateEventType("BackButtonClicked");

    private readonly Dictionary<NComponent, Action<NComponent>?> registeredComponents = [];
    private KeyCode backButtonKeyCode = KeyCode.Escape;
    private AlertPopup? appCloseConfirmPopup;

    /// <summary>
    /// The input manager to which this instance has subscribed. There is a new one when the program is started again in the same
    /// process.
    /// </summary>
    private InputEventManager? input;

    protected BackButtonNavigation() => Listen();

    /// <summary>Whether registered components get the key.</summary>
    public virtual bool IsHandlingBackButtonClickAllowedByAnyRegisteredComponent { get; set; }

    /// <summary>If true, the player is never asked whether to quit. An open question is closed.</summary>
    public bool DisableClosingApplication
    {
        get;
        set
        {
            field = value;
            if (value)
                CloseQuestion();
        }
    }

    /// <summary>Called when no popup is open. It goes back by one page, or returns false when that isn't possible.</summary>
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
        backButtonKeyCode = keyCode;
        input = null;
        Listen();
    }

    /// <summary>Subscribes to the back key. Repeated calls have no effect.</summary>
    public void Listen()
    {
        if (input.Alive())
            return;
        input = InputEventManager.Instance;
        input.SubscribeToKey(backButtonKeyCode, OnBackButtonClicked);
    }

    /// <summary>Registers a component. Without a handler, the back key clicks the component.</summary>
    public void Register(NComponent? component, Action<NComponent>? handler)
    {
        RemoveDestroyed();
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
            CloseQuestion();
        else if (PopupManager.Instance.TopPopup == null && StepBack?.Invoke() == true)
            return;
        else if (IsOpeningQuitApplicationConfirmationPopupAllowed)
            AskWhetherToQuit();
        else
            Dispatch(BackButtonClicked);
    }

    /// <summary>Returns the component that is drawn on top. Hidden and disabled components are ignored.</summary>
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

    private void CloseQuestion()
    {
        if (appCloseConfirmPopup.Alive())
            PopupManager.Instance.ClosePopupAndAllAbove(appCloseConfirmPopup.MyComponent);
    }

    private void AskWhetherToQuit()
    {
        appCloseConfirmPopup = AlertPopup.Show(
            AlertPopupInfo.YesNoPopup with
            {
                Title = NLocalization.Get("Confirm_exit"),
                Message = NLocalization.Get("Confirm_exit_text"),
                CancelButtonString = NLocalization.Get("confirm_exit_cancel_button"),
                ConfirmButtonString = NLocalization.Get("confirm_exit_confirm_button"),
                ConfirmIsFarewell = true,
            },
            OnQuitAppConfirmed);
        // Quitting loses nothing.
        appCloseConfirmPopup?.EnterConfirms = true;
    }

    private void OnQuitAppConfirmed(PopupButtonType answer)
    {
        appCloseConfirmPopup = null;
        if (answer == PopupButtonType.Confirm)
            Host.Quit();
    }

    /// <summary>Removes destroyed components. Popups that are destroyed with their scene don't unregister themselves.</summary>
    private void RemoveDestroyed()
    {
        foreach (var component in new List<NComponent>(registeredComponents.Keys))
        {
            if (!component.Alive())
                registeredComponents.Remove(component);
        }
    }
}
