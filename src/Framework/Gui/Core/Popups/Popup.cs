using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>The base class of all dialogs. It handles opening, closing, the buttons and their sounds.</summary>
public partial class Popup : Addon<PopupGroup>
{
    public static readonly EventType PopupOpeningStarted = EventManager.CreateEventType("Popup Opening Started");
    public static readonly EventType PopupOpened = EventManager.CreateEventType("Popup Opened");
    public static readonly EventType PopupClosingStarted = EventManager.CreateEventType("Popup Closing Started");
    public static readonly EventType PopupClosingEnded = EventManager.CreateEventType("Popup Closing Ended");

    /// <summary>Raises the state changes of all popups.</summary>
    public static readonly EventDispatcher StaticEventDispatcher = new();

    protected static readonly NLogger Logger = new("Popup");

    private string closePopupAudioEvent = "";

    /// <summary>True when the opening animation has finished. It stays true when the popup closes.</summary>
    public bool PopupIsShown { get; set; }

    public NGroup? CancelButton => Group?.CancelButton;
    public NGroup? ConfirmButton => Group?.ConfirmButton;
    public NComponent? CloseButton => Group?.CloseButton;
    public NLabel? TitleLabel => Group?.MainLabel;
    public NLocalizedLabel? TitleLabelAsLocalizedLabel => TitleLabel as NLocalizedLabel;

    public virtual bool CanBeClosed => CloseButton is { VisibleAndEnabled: true };

    private PopupGroup? Group => MyComponentExists ? MyComponent : null;

    protected override void EngineStart()
    {
        base.EngineStart();
        SubscribeToButtons();
        closePopupAudioEvent = OwnSound(GuiAudioSettings.Instance.ClosePopupSound);
        OnStart();
    }

    /// <summary>Must be called when panels were added after the popup was opened, so that depths are assigned again.</summary>
    public void PanelsAdded() => PopupManager.Instance.SignalThatPanelIsAddedToPopup(MyComponent);

    /// <summary>Shows the popup after two frames, and reports it as opened a quarter of a second later.</summary>
    /// <param name="originComponent">The component from which the popup opens.</param>
    public virtual void AnimatePopupOpening(NComponent? originComponent, Action? callback) =>
        MainThreadInvoker.InvokeAfterFrames(2, () =>
        {
            if (Group is not { } group)
                return;
            group.Alpha = 1f;
            group.AddAnimation01(static _ => { }, EasingFunctions.EaseInOutSine, 0.25f, callback: () =>
            {
                group.Alpha = 1f;
                callback.CallIfNotNull();
            });
        });

    public virtual void AnimatePopupClosing(Action? callback) => callback.CallIfNotNull();

    protected virtual void OnStart() => PopupIsShown = false;

    protected virtual void OnClose()
    {
    }

    protected virtual void PopupShown() => AnalyticsUtilTracker.PopupShown(GetType().Name);

    protected virtual void Subscribe()
    {
    }

    protected virtual void Unsubscribe()
    {
        UnsubscribeAll();
        ConfirmButton?.Unsubscribe(MouseEvents.OnClick, OnClick);
        CancelButton?.Unsubscribe(MouseEvents.OnClick, OnClick);
        CloseButton?.Unsubscribe(MouseEvents.OnClick, OnClick);
    }

    /// <summary>Inserts the popup's name into the pattern of a sound's name.</summary>
    private string OwnSound(string pattern) =>
        string.Format(CultureInfo.InvariantCulture, pattern, SceneObject.Name).ToUpperInvariant().Replace('(', '_')
            .Replace(')', '_');

    private void DispatchState(EventType state) => StaticEventDispatcher.Dispatch(state, new PopupStateChangedArgs(this));

    public class PopupStateChangedArgs(Popup popup) : EventArgs(StaticEventDispatcher, true, true)
    {
        public Popup Popup { get; } = popup;
    }
}
