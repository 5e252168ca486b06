namespace Gloamcraft.Client;

/// <summary>
/// The functions of the game that the login process needs. The login process itself does not depend on the game.
/// </summary>
public interface ILoginController : IEventDispatcher
{
    ISerializationStrategy GetSerializationStrategy();

    /// <summary>Sends the game's own requests after the login to the game world.</summary>
    void DoCustomServerRequests(GWLoginModel gwLoginModel);

    /// <summary>Called when the game has received all its data from the servers.</summary>
    void CustomServerRequestsFinished();
    void OnLoginDone();
    void InitializeOptionalModules();
}
