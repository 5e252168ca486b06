using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The battle server's login. It serves as well to come back.</summary>
internal sealed class EnterBattle() : Operation<BattleServerLoginRequest, BattleServerLoginResponse>(
    Handlers.BattleServerLogin)
{
    protected override BattleServerLoginResponse? Answer(BattleServerLoginRequest request, ClientSession client)
    {
        var server = client.Server;
        if (server.Battles.Find(request.battleId)?.SeatOf(request.userId) is not { } seat || seat.Secret != request.secret)
            return null;
        lock (seat.Battle)
        {
            client.Seat = seat;
            client.Welcome();
            return seat.Battle.Enter(seat, client, server.BattleNow);
        }
    }
}
