/*
 * Looks up lanes in allLanes, by a fixed index or by the smallest distance along y, and gives null
 * when the list holds no such lane.
 */
namespace Gloamcraft.Battle;

public partial class BattleLogicController
{
    public Lane? BottomLane => LaneNumber(0);
    public Lane? MiddleLane => LaneNumber(1);
    public Lane? TopLane => LaneNumber(2);

    /// <summary>
    /// An index past the end gives null, so a battle with one lane has only a BottomLane.
    /// </summary>
    private Lane? LaneNumber(int index) => index < allLanes.Count ? allLanes[index] : null;

    /// <summary>The lane nearest to a y coordinate. The first one wins a tie.</summary>
    public Lane? GetLane(NFloat y)
    {
        Lane? nearest = null;
        var best = NFloat.MaxValue;
        for (var i = 0; i < allLanes.Count; i++)
        {
            var distance = MathNFloat.Abs(y - allLanes[i].Position);
            if (distance >= best)
                continue;
            best = distance;
            nearest = allLanes[i];
        }
        return nearest;
    }
}
