namespace Gloamcraft.Battle;

public partial class LightningSpell : Spell;

public partial class LightningSpellSettings : SpellSettings<LightningSpell>, IUseRectangleCastTemplate
{
    private static readonly NFloat Height = 2;

    public Rectangle2D RectanglePosition(Spell spell) => Rectangle2D.Horizontal(spell, SpellRadius, Height);
}
