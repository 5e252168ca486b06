using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class TrackEvents()
    : Operation<BatchEventRequest, BatchEventResponse>(HandlerCodeAnalytics.TrackBatch, ServerType.VorhaleAnalytics)
{
    public override bool IsAnswered => false;

    protected override BatchEventResponse? Answer(BatchEventRequest request, ClientSession client)
    {
        request.events.ForEach(client.Server.OnTracked);
        return null;
    }
}
