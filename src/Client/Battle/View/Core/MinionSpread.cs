using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>In the simulation a lane is a line. On the screen its units stand side by side, the tall ones at the back.</summary>
internal sealed class MinionSpread
{
    private static readonly Comparison<CreepGroup> ByHeight = (a, b) =>
        (a.Height, a.InstanceId).CompareTo((b.Height, b.InstanceId));

    /// <summary>A copy: the bots read the lane's own list.</summary>
    private readonly List<CreepGroup> sorted = [];

    private static GeneralBattleSettings Settings => BattleObjectView.BattleSettings;

    public void SpreadOutMinions(List<Lane> lanes, BattleViewController3D views)
    {
        foreach (var lane in lanes)
        {
            SpreadOutMinions(lane.CreepGroupsLeft, views);
            SpreadOutMinions(lane.CreepGroupsRight, views);
        }
    }

    private void SpreadOutMinions(List<CreepGroup> groups, BattleViewController3D views)
    {
        sorted.AddRange(groups);
        sorted.Sort(ByHeight);
        var width = MathF.Min(Settings.MaxInLaneMinionDistance, Settings.LaneWidth / sorted.Count);
        for (var i = 0; i < sorted.Count; i++)
            SpreadOutMinions(sorted[i], Share(i, sorted.Count, Settings.LaneWidth), width, views);
        sorted.Clear();
    }

    private static void SpreadOutMinions(CreepGroup group, float zOffset, float width, BattleViewController3D views)
    {
        var onTheRight = group.Parent is { } parent && !CreepOwnerUtil.IsOnTheLeft(parent.Owner);
        var step = group.Creeps.Count == 1 ? 0 : onTheRight ? -Settings.GroupXOffset : Settings.GroupXOffset;
        for (var i = 0; i < group.Creeps.Count; i++)
        {
            if (views.GetView(group.Creeps[i]) is CreepView view)
                view.TargetZOffset = new Vector3(i % 2 == 1 ? step : -step, 0, zOffset + Share(i, group.Creeps.Count, width));
        }
    }

    /// <summary>The place of one of several that stand evenly across a width, from its middle.</summary>
    private static float Share(int index, int count, float width) => width * ((index + 1f) / (count + 1) - 0.5f);
}
