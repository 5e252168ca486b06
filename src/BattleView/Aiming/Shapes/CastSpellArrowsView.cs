using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows the affected area in every lane, wherever the pointer is.</summary>
public sealed class CastSpellArrowsView : CastSpellView
{
    /// <summary>In the order of the lanes.</summary>
    [Authored] private List<CastSpellArrowsLaneView> laneViews = [];

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        foreach (var (view, lane) in laneViews.Zip(Spell!.Controller!.AllLanes))
        {
            view.Lane = lane;
            view.Spell = Spell;
        }
    }

    protected override void OnUpdate(Spell spell, float dT) => Transform.Position = Vector3.Zero;
}
