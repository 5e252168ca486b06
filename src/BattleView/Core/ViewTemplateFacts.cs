using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Tells the simulation's groups of units what their templates say.</summary>
public sealed class ViewTemplateFacts : ITemplateFacts
{
    public float? LaneSortingFactor(ViewableBattleObject view) =>
        ViewPool.LoadTemplate<TargetableBattleView>(view)?.LaneSortingFactor;
}
