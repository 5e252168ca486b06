namespace Gloamcraft.Framework;

/// <summary>The three buttons. By default they only play sounds, and the close button closes the popup.</summary>
public partial class Popup
{
    private static GuiAudioSettings Sounds => GuiAudioSettings.Instance;

    /// <summary>Called by a click on the dimmed background and by the back key.</summary>
    public virtual void PerformDefaultAction()
    {
        if (CanBeClosed)
        {
            Close();
        }
        else if (CancelButton is { VisibleAndEnabled: true })
        {
            OnCancelClicked();
        }
        else if (ConfirmButton is { VisibleAndEnabled: true })
        {
            OnConfirmClicked();
        }
        else
        {
            EngineLog.Warning(
                $"Trying to perform default action on popup {SceneObject.Name}, "
                + "but it doesn't have cancel and confirm buttons enabled, disposing. "
                + "Override PerformDefaultAction() if you want another behaviour.");
            Close(forceClose: true);
        }
    }

    protected virtual void OnCancelPressed() => Sounds.PlaySound(Sounds.CancelOrClosePressSound);

    protected virtual void OnCancelClicked()
    {
        Sounds.PlaySound(Sounds.CancelOrCloseReleaseSound);
        Sounds.PlaySound(closePopupAudioEvent);
    }

    protected virtual void OnConfirmPressed() => Sounds.PlaySound(Sounds.ConfirmPressSound);

    protected virtual void OnConfirmClicked()
    {
        Sounds.PlaySound(Sounds.ConfirmReleaseSound);
        Sounds.PlaySound(closePopupAudioEvent);
    }

    protected virtual void OnClosePressed() => Sounds.PlaySound(Sounds.ClosePopupPressSound);

    protected virtual void OnCloseClicked() => Sounds.PlaySound(Sounds.ClosePopupReleaseSound);

    private void SubscribeToButtons()
    {
        foreach (var button in new[] { ConfirmButton, CancelButton, CloseButton })
        {
            if (button == null)
                continue;
            SafeSubscribe(button, MouseEvents.OnPress, OnPress);
            SafeSubscribe(button, MouseEvents.OnClick, OnClick);
        }
    }

    private void OnPress(EventArgs args)
    {
        if (args is not PressArgs { IsDown: true, CurrentTarget: { } target })
            return;
        if (ReferenceEquals(target, ConfirmButton))
            OnConfirmPressed();
        else if (ReferenceEquals(target, CancelButton))
            OnCancelPressed();
        else if (ReferenceEquals(target, CloseButton))
            OnClosePressed();
    }

    private void OnClick(EventArgs args)
    {
        var target = args.CurrentTarget;
        if (target == null)
            return;
        if (ReferenceEquals(target, ConfirmButton))
        {
            OnConfirmClicked();
        }
        else if (ReferenceEquals(target, CancelButton))
        {
            OnCancelClicked();
        }
        else if (ReferenceEquals(target, CloseButton))
        {
            OnCloseClicked();
            Close();
        }
    }
}
