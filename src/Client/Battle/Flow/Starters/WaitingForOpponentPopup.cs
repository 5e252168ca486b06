namespace Gloamcraft.Client;

/// <summary>Shown between the wish for a battle and its beginning.</summary>
public partial class WaitingForOpponentPopup : Popup
{
    [Shell]
    public void Show()
    {
    }

    /// <summary>With true the scene that it stands in goes too.</summary>
    [Shell]
    public void CloseWaiting(bool unloadScene)
    {
    }
}
