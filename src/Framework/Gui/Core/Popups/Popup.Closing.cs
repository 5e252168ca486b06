namespace Gloamcraft.Framework;

/// <summary>
/// Opening and closing. A dialog stands between the player and the rest of the game, so whatever fails in a subclass, in a
/// listener or in an animation, it goes away when it should.
/// </summary>
public partial class Popup
{
    private bool isClosing;
    private bool isClosed;

    /// <summary>It has been answered or closed: what opens now comes in its place, not over it.</summary>
    public bool IsLeaving { get; protected set; }

    /// <summary>Before <see cref="OnClose"/>, which may open the next popup, and again when it is disposed of.</summary>
    public event Action? Leaving;

    /// <summary>Opens the popup. Without a sound name the default one is played.</summary>
    public virtual void DisplayPopup(string? soundName = null)
    {
        (isClosing, isClosed, IsLeaving) = (false, false, false);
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

    /// <summary>Closes the popup if it can be closed, or if forced. One that is on its way out is not closed again.</summary>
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

    /// <summary>Takes the popup off the stack and destroys it: no sound, no analytics, no question whether it may.</summary>
    public void Dispose(bool animated)
    {
        if (!this.Alive())
            return;
        if (isClosing)
        {
            // The animation goes on, unless nobody wants to see it any more.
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
            // No animation will end.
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

    /// <summary>A subclass that fails to go is destroyed all the same.</summary>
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
