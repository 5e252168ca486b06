namespace Gloamcraft.Framework;

/// <summary>The group at the root of a dialog, with its buttons.</summary>
public class PopupGroup : NGroup
{
    [Authored] private NGroup? cancelButton;
    [Authored] private NGroup? confirmButton;
    [Authored] private NComponent? closeButton;

    public NGroup? CancelButton => cancelButton.OrNull();
    public NGroup? ConfirmButton => confirmButton.OrNull();
    public NComponent? CloseButton => closeButton.OrNull();

    public virtual bool CloseButtonVisible
    {
        get => CloseButton?.Visible ?? false;
        set
        {
            if (CloseButton is { } button)
                button.VisibleAndEnabled = value;
        }
    }
}
