namespace Gloamcraft.Framework;

/// <summary>Says how a dialog was closed.</summary>
public enum PopupButtonType
{
    Close = 0,
    Confirm = 1,
    Cancel = 2,
}
