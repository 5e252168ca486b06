using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Gives the simulation's unit groups access to data from their templates.</summary>
public sealed class ViewTemplateFacts : ITemplateFacts
{
    public float? LaneSortingFactor(ViewableBattleObject view) =>
        ViewPool.LoadTemplate<TargetableBattleView>(view)?.LaneSortingFactor;
}
