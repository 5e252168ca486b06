using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Logs in to the battle server, also after a reconnect.</summary>
internal sealed class EnterBattle() : Operation<BattleServerLoginRequest, BattleServerLoginResponse>(
    Handlers.BattleServerLogin)
{
    /// <summary>Waits until the opponent is certain, because the game loads the battle as soon as it gets the answer.</summary>
    public override Task WhenReady(object request, ClientSession client)
    {
        if (Find((BattleServerLoginRequest)request, client.Server) is not { } seat)
            return Task.CompletedTask;
        lock (seat.Battle)
            return seat.Battle.Arrive(seat);
    }

    protected override BattleServerLoginResponse? Answer(BattleServerLoginRequest request, ClientSession client)
    {
        var server = client.Server;
        if (Find(request, server) is not { } seat)
            return null;
        lock (seat.Battle)
        {
            client.Seat = seat;
            client.Welcome();
            return seat.Battle.Enter(seat, client, server.BattleNow);
        }
    }

    private static BattleParticipant? Find(BattleServerLoginRequest request, GameServer server) =>
        server.Battles.SeatIn(request.battleId, request.userId) is { } seat && seat.Secret == request.secret ? seat : null;
}
