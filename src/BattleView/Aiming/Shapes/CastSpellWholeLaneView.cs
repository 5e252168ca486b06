using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A band over the whole of the aimed lane.</summary>
public sealed class CastSpellWholeLaneView : CastSpellInLaneView
{
    private const float Length = 10;

    protected override float LengthFor(Spell spell) => Length;

    protected override Vector3 PlaceFor(Spell spell) => base.PlaceFor(spell) with { x = 0 };
}
