namespace Gloamcraft.Framework;

/// <summary>The Enter key presses the confirm button.</summary>
public partial class AlertPopup
{
    /// <summary>False if confirming ends or leaves something, which must not happen by an accidental key press.</summary>
    internal bool EnterConfirms { get; set; }

    protected override void PopupShown()
    {
        base.PopupShown();
        InputEventManager.Instance.SubscribeToKey(KeyCode.Return, OnEnterKey);
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        InputEventManager.Instance.UnsubscribeFromKey(KeyCode.Return, OnEnterKey);
    }

    private void OnEnterKey(NEvent pressed)
    {
        if (pressed.type == GuiEventType.KeyDown && EnterConfirms && !IsLeaving && ConfirmButton is { VisibleAndEnabled: true }
            && PopupManager.Instance.TopPopupAddon == this)
        {
            OnConfirmClicked();
        }
    }
}
