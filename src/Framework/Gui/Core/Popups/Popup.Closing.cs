namespace Gloamcraft.Framework;

/// <summary>
/// Opening and closing. A popup blocks the rest of the game, so it must disappear even if a subclass, a listener or an animation
/// throws an exception.
/// </summary>
public partial class Popup
{
    private bool isClosing;
    private bool isClosed;

    /// <summary>
    /// True when the popup was answered or closed. A popup that opens now replaces this one instead of covering it.
    /// </summary>
    public bool IsLeaving { get; protected set; }

    /// <summary>
    /// Raised before <see cref="OnClose"/>, which may open the next popup, and again when the popup is disposed.
    /// </summary>
    public event Action? Leaving;

    /// <summary>Opens the popup. Without a sound name the default sound is played.</summary>
    public virtual void DisplayPopup(string? soundName = null)
    {
        isClosing = false;
        isClosed = false;
        IsLeaving = false;
        try
        {
            Sounds.PlaySound(soundName ?? OwnSound(Sounds.ShowPopupSound));
            Subscribe();
            PopupManager.Instance.OpenPopup(MyComponent);
            DispatchState(PopupOpeningStarted);
            MyComponent.Alpha = 0f;
            NewAnimation().AnimatePopupOpening(OnOpened);
        }
        catch (Exception e)
        {
            try
            {
                Dispose(animated: false);
            }
            catch (Exception second)
            {
                Logger.FatalError("A popup that could not open was disposed with an error", second);
            }
            throw new InvalidOperationException("Exception during DisplayPopup()", e);
        }
    }

    /// <summary>Closes the popup if that is allowed or forced. It does nothing if the popup is already closing.</summary>
    public virtual void Close(bool forceClose = false)
    {
        if (isClosing || !this.Alive() || (!CanBeClosed && !forceClose))
            return;
        IsLeaving = true;
        try
        {
            Sounds.PlaySound(closePopupAudioEvent);
            AnalyticsUtilTracker.PopupClosed(GetType().Name);
            Leaving?.Invoke();
            OnClose();
        }
        catch (Exception e)
        {
            throw new InvalidOperationException("Exception during closing a popup", e);
        }
        finally
        {
            Dispose(animated: true);
        }
    }

    /// <summary>
    /// Removes the popup from the stack and destroys it, without a sound or an analytics event, and even if the popup can't be
    /// closed.
    /// </summary>
    public void Dispose(bool animated)
    {
        if (!this.Alive())
            return;
        if (isClosing)
        {
            // A running closing animation continues, unless this call asks for immediate removal.
            if (!animated)
                RemoveFinally();
            return;
        }
        isClosing = IsLeaving = true;
        Exception? first = null;
        Try(() => Leaving?.Invoke(), ref first);
        Try(Unsubscribe, ref first);
        Try(() => MyComponent.Dispatch(PopupEvents.Close, new PopupEventArgs(MyComponent, this, true, true)), ref first);
        Try(() => DispatchState(PopupClosingStarted), ref first);
        Try(animated ? AnimateAway : RemoveFinally, ref first);
        if (first != null)
            throw new InvalidOperationException("Exception during Popup.Dispose()", first);
    }

    public virtual void DisposeFinal()
    {
        if (this.Alive())
            Destroy(SceneObject);
    }

    private static void Try(Action step, ref Exception? first)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            first ??= e;
        }
    }

    private PopupAnimationStrategy NewAnimation() => InjectionMapper.Instantiate<NComponent, PopupAnimationStrategy>(MyComponent);

    private void OnOpened()
    {
        DispatchState(PopupOpened);
        try
        {
            PopupShown();
        }
        finally
        {
            PopupIsShown = true;
        }
    }

    private void AnimateAway()
    {
        try
        {
            NewAnimation().AnimatePopupClosing(OnClosed);
        }
        catch
        {
            // The animation has failed, so its callback will not run.
            OnClosed();
            throw;
        }
    }

    private void OnClosed()
    {
        if (isClosed)
            return;
        isClosed = true;
        DispatchState(PopupClosingEnded);
        RemoveFinally();
    }

    /// <summary>Destroys the popup even if the subclass throws an exception.</summary>
    private void RemoveFinally()
    {
        try
        {
            DisposeFinal();
        }
        catch
        {
            SceneObject.Destroy();
            throw;
        }
    }
}
