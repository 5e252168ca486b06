using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ServerTime() : Operation<GetServerTimeRequest, GetServerTimeResponse>(HandlerCode.GET_SERVER_TIME)
{
    public override bool OnlyReads => true;

    protected override GetServerTimeResponse Answer(GetServerTimeRequest request, ClientSession client) =>
        new() { serverTime = client.Server.Now };
}
