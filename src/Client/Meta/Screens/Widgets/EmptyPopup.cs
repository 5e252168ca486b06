namespace Gloamcraft.Client;

/// <summary>
/// Shows nothing, and only code can close it: while it is on top, the back key and taps beside it lead nowhere.
/// </summary>
public sealed class EmptyPopup : Popup
{
    public override bool CanBeClosed => false;

    public override void PerformDefaultAction()
    {
    }
}
