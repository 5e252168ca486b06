namespace Gloamcraft.Client;

/// <summary>
/// An invisible popup that only code can close. While it is on top, the back key and taps outside have no effect.
/// </summary>
public sealed class EmptyPopup : Popup
{
    public override bool CanBeClosed => false;

    public override void PerformDefaultAction()
    {
    }
}
