using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class TrackEvent() : Operation<Event, BatchEventResponse>(HandlerCodeAnalytics.Track, ServerType.VorhaleAnalytics)
{
    public override bool IsAnswered => false;

    protected override BatchEventResponse? Answer(Event request, ClientSession client)
    {
        client.Server.OnTracked(request);
        return null;
    }
}
