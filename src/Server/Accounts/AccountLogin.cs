using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// The only request to the account server: it tells a client which game world to use. The game world authenticates the player.
/// </summary>
internal sealed class AccountLogin()
    : Operation<OSLoginRequest, OSLoginResponse>(HandlerCode.OVERSEER_LOGIN_OR_REGISTER, ServerType.Overseer)
{
    protected override OSLoginResponse? Answer(OSLoginRequest request, ClientSession client)
    {
        if (request.loginInfo is not { } identity)
            return null;
        var server = client.Server;
        if (server.World.Status != OSLoginStatus.LOGIN)
            return new OSLoginResponse { status = server.World.Status };
        var answer = new OSLoginResponse();
        if (server.Accounts.Find(identity) != null)
        {
            answer.gameworld = server.World.Info;
            return answer;
        }
        answer.status = OSLoginStatus.REGISTER;
        answer.availableGameworlds.Add(server.World.Info);
        return answer;
    }
}
