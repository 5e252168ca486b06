using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A circle that begins as wide as the spell reaches.</summary>
public sealed class AoEPrecastView : PrecastView
{
    protected override void Fit(Spell spell) => animateScale.StartScale = Vector3.One * (2 * (float)spell.SpellRadius);
}
