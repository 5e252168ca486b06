namespace Gloamcraft.Client;

/// <summary>The behaviour of a dialog: opening, closing, buttons and their sounds. Every dialog of the game derives from it.</summary>
public partial class Popup : Addon<PopupGroup>
{
    public static readonly EventType PopupOpeningStarted = EventManager.CreateEventType("Popup Opening Started");
    public static readonly EventType PopupOpened = EventManager.CreateEventType("Popup Opened");
    public static readonly EventType PopupClosingStarted = EventManager.CreateEventType("Popup Closing Started");
    public static readonly EventType PopupClosingEnded = EventManager.CreateEventType("Popup Closing Ended");

    /// <summary>All popups raise their changes of state here.</summary>
    public static readonly EventDispatcher StaticEventDispatcher = new();

    protected static readonly NLogger Logger = new("Popup");

    /// <summary>The opening animation has finished; closing never resets it.</summary>
    public bool PopupIsShown { get; set; }

    public NGroup? CancelButton => Group?.CancelButton;
    public NGroup? ConfirmButton => Group?.ConfirmButton;
    public NComponent? CloseButton => Group?.CloseButton;
    public NLabel? TitleLabel => Group?.MainLabel;
    public NLocalizedLabel? TitleLabelAsLocalizedLabel => TitleLabel as NLocalizedLabel;

    public virtual bool CanBeClosed => CloseButton is { VisibleAndEnabled: true };

    private PopupGroup? Group => MyComponentExists ? MyComponent : null;

    [Shell]
    protected override void EngineStart() => OnStart();

    /// <summary>Opens the popup. Without a sound name the default one is played.</summary>
    [Shell]
    public virtual void DisplayPopup(string? soundName = null)
    {
    }

    /// <summary>Closes the popup if it can be closed, or if forced.</summary>
    [Shell]
    public virtual void Close(bool forceClose = false)
    {
    }

    /// <summary>A click on the dimmed background and the back key end here.</summary>
    [Shell]
    public virtual void PerformDefaultAction()
    {
    }

    /// <summary>Takes the popup off the stack and destroys it: no sound, no analytics, no question whether it may.</summary>
    [Shell]
    public void Dispose(bool animated)
    {
    }

    /// <summary>Panels were added after the popup opened: depths must be handed out again.</summary>
    [Shell]
    public void PanelsAdded()
    {
    }

    public virtual void DisposeFinal()
    {
        if (this.Alive())
            Destroy(SceneObject);
    }

    [Shell]
    public virtual void AnimatePopupOpening(NComponent? originComponent, Action? callback)
    {
    }

    [Shell]
    public virtual void AnimatePopupClosing(Action? callback)
    {
    }

    protected virtual void OnStart() => PopupIsShown = false;

    protected virtual void OnClose()
    {
    }

    [Shell]
    protected virtual void PopupShown()
    {
    }

    protected virtual void Subscribe()
    {
    }

    [Shell] protected virtual void Unsubscribe() => UnsubscribeAll();

    [Shell]
    protected virtual void OnCancelPressed()
    {
    }

    [Shell]
    protected virtual void OnCancelClicked()
    {
    }

    [Shell]
    protected virtual void OnConfirmPressed()
    {
    }

    [Shell]
    protected virtual void OnConfirmClicked()
    {
    }

    [Shell]
    protected virtual void OnClosePressed()
    {
    }

    [Shell]
    protected virtual void OnCloseClicked()
    {
    }

    public class PopupStateChangedArgs(Popup popup) : EventArgs(StaticEventDispatcher, true, true)
    {
        public Popup Popup { get; } = popup;
    }
}
