using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>What a client adds to its own times.</summary>
internal sealed class SynchronizeTime()
    : Operation<TimestampSyncRequest, TimestampSyncResponse>(HandlerCodeAnalytics.TimeStampRequest, ServerType.VorhaleAnalytics)
{
    protected override TimestampSyncResponse Answer(TimestampSyncRequest request, ClientSession client) =>
        new() { diff = client.Server.Now - request.timestamp };
}
