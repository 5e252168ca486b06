using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Returns a recorded battle. Players share their battles, so everybody can load each of them.</summary>
internal sealed class BattleRecording() : PlayerQuery<GetReplayRequest, GetReplayResponse>(Handlers.GetMatchReplay)
{
    protected override GetReplayResponse? Answer(GetReplayRequest request, Player player, Transaction transaction) =>
        BattleResults.Recording(transaction, request.battleId ?? "");
}
