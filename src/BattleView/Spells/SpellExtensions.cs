using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

public static class SpellExtensions
{
    /// <summary>The progress of the spell, interpolated between two ticks.</summary>
    public static float InterpolatedProgress(this BaseSpell spell) =>
        (float)spell.InterpolatedProgress(ShownBattle.Current.Interpolation);
}
