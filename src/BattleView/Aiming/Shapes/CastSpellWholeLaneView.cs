using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Highlights the whole lane that is being aimed at.</summary>
public sealed class CastSpellWholeLaneView : CastSpellInLaneView
{
    private const float Length = 10;

    protected override float LengthFor(Spell spell) => Length;

    protected override Vector3 PlaceFor(Spell spell) => base.PlaceFor(spell) with { x = 0 };
}
