using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>The stretch of one lane before the caster's gate on which arrows would fall.</summary>
public sealed class CastSpellArrowsLaneView : CastSpellInLaneView
{
    public Lane? Lane { get; set; }

    protected override Vector3 PlaceFor(Spell spell) => new NVector2(spell.MyWizardPosition.x, Lane).ToWorldPosition(0);
}
