using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Logs in to the battle server, also after a reconnect.</summary>
internal sealed class EnterBattle() : Operation<BattleServerLoginRequest, BattleServerLoginResponse>(
    Handlers.BattleServerLogin)
{
    /// <summary>Waits until the opponent is certain, because the game loads the battle as soon as it gets the answer.</summary>
    public override async Task WhenReady(object request, ClientSession client)
    {
        if (Find((BattleServerLoginRequest)request, client.Server) is not { } participant)
            return;
        if (participant.Entries.Charge(1) is var wait && wait > TimeSpan.Zero)
            await Task.Delay(wait).ConfigureAwait(false);
        Task arrival;
        lock (participant.Battle)
            arrival = participant.Battle.Arrive(participant);
        await arrival.ConfigureAwait(false);
    }

    protected override BattleServerLoginResponse? Answer(BattleServerLoginRequest request, ClientSession client)
    {
        var server = client.Server;
        if (Find(request, server) is not { } participant)
            return null;
        lock (participant.Battle)
        {
            client.Participant = participant;
            client.NoteLogin();
            return participant.Battle.Enter(participant, client, server.BattleNow);
        }
    }

    private static BattleParticipant? Find(BattleServerLoginRequest request, GameServer server) =>
        server.Battles.ParticipantIn(request.battleId, request.userId) is { } participant && participant.Secret == request.secret
            ? participant
            : null;
}
