using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ScheduleAction()
    : SeatOperation<ScheduleBattleActionRequest, ScheduleBattleActionResponse>(Handlers.ScheduleBattleAction)
{
    protected override ScheduleBattleActionResponse Answer(ScheduleBattleActionRequest request, BattleParticipant seat, long now)
    {
        if (request.action != null)
            seat.Battle.Schedule(seat, request.action);
        return new ScheduleBattleActionResponse();
    }
}
