using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows the part of one lane, in front of the caster's gate, that the arrows would hit.</summary>
public sealed class CastSpellArrowsLaneView : CastSpellInLaneView
{
    public Lane? Lane { get; set; }

    protected override Vector3 PlaceFor(Spell spell) => new NVector2(spell.MyWizardPosition.x, Lane).ToWorldPosition(0);
}
