namespace Gloamcraft.Client;

/// <summary>What the login flow, which knows nothing of the game, needs of it.</summary>
public interface ILoginController : IEventDispatcher
{
    ISerializationStrategy GetSerializationStrategy();

    /// <summary>The game's own requests after the game-world login.</summary>
    void DoCustomServerRequests(GWLoginModel gwLoginModel);

    /// <summary>The game has everything it needs from its servers.</summary>
    void CustomServerRequestsFinished();
    void OnLoginDone();
    void InitializeOptionalModules();
}
