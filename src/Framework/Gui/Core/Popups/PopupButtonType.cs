namespace Gloamcraft.Framework;

/// <summary>How a dialog ended.</summary>
public enum PopupButtonType
{
    Close = 0,
    Confirm = 1,
    Cancel = 2,
}
