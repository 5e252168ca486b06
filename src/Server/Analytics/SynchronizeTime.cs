using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Returns the difference between the server's clock and the client's. This is the first request to the analytics server, and
/// counts as the login there.
/// </summary>
internal sealed class SynchronizeTime()
    : Operation<TimestampSyncRequest, TimestampSyncResponse>(HandlerCodeAnalytics.TimeStampRequest, ServerType.VorhaleAnalytics)
{
    protected override TimestampSyncResponse Answer(TimestampSyncRequest request, ClientSession client)
    {
        client.NoteLogin();
        return new() { diff = client.Server.Now - request.timestamp };
    }
}
