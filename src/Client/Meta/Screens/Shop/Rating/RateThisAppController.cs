namespace Gloamcraft.Client;

/// <summary>Asks for a rating when the time is right.</summary>
[Shell]
public class RateThisAppController : Addon<NGroup>
{
    public void TryShowPopup()
    {
    }
}
