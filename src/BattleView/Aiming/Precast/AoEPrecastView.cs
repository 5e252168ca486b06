using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A circle that starts with the radius of the spell.</summary>
public sealed class AoEPrecastView : PrecastView
{
    protected override void Fit(Spell spell) => animateScale.StartScale = Vector3.One * (2 * (float)spell.SpellRadius);
}
