using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ScheduleAction()
    : BattleOperation<ScheduleBattleActionRequest, ScheduleBattleActionResponse>(Handlers.ScheduleBattleAction)
{
    protected override ScheduleBattleActionResponse Answer(
        ScheduleBattleActionRequest request, BattleParticipant participant, long now)
    {
        if (request.action != null)
            participant.Battle.Schedule(participant, request.action);
        return new ScheduleBattleActionResponse();
    }
}
