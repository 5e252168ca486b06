using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

public static class SpellExtensions
{
    /// <summary>The spell's progress at this moment between two ticks.</summary>
    public static float InterpolatedProgress(this BaseSpell spell) =>
        (float)spell.InterpolatedProgress(ShownBattle.Current.Interpolation);
}
