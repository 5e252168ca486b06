using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>What a client adds to its own times. It asks for nothing else, and this is its login.</summary>
internal sealed class SynchronizeTime()
    : Operation<TimestampSyncRequest, TimestampSyncResponse>(HandlerCodeAnalytics.TimeStampRequest, ServerType.VorhaleAnalytics)
{
    protected override TimestampSyncResponse Answer(TimestampSyncRequest request, ClientSession client)
    {
        client.Welcome();
        return new() { diff = client.Server.Now - request.timestamp };
    }
}
