using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The client has loaded the battle, and accepts ticks from now on.</summary>
internal sealed class BattleLoaded() : BattleOperation<BattleLoadedRequest, BattleLoadedResponse>(Handlers.SubscribeToBattle)
{
    protected override BattleLoadedResponse Answer(BattleLoadedRequest request, BattleParticipant participant, long now)
    {
        participant.IsReady = participant.HasLoaded = true;
        return new BattleLoadedResponse { status = BattleStatus.SuccessBattle };
    }
}
