namespace Gloamcraft.Framework;

/// <summary>The root component of a dialog, which contains its buttons.</summary>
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
