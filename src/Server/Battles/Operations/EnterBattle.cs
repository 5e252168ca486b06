using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The battle server's login. It serves as well to come back.</summary>
internal sealed class EnterBattle() : Operation<BattleServerLoginRequest, BattleServerLoginResponse>(
    Handlers.BattleServerLogin)
{
    /// <summary>The game loads the battle when it has this answer, and so has to know for certain whom it meets.</summary>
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
