namespace Gloamcraft.Battle;

/// <summary>A wall across the direction in which the wizard looks. The settings define which creeps get its effect.</summary>
public partial class WallOfPainSpell : Spell<WallOfPainSpellSettings>
{
    protected override bool Reaches(Creep creep, in Stand stand) => IsInRectangle(stand, Settings.Height, Settings.Length);
}

public partial class WallOfPainSpellSettings : SpellSettings<WallOfPainSpell>, IUseRectangleCastTemplate
{
    public float length = 3;
    public float width = 0.3f;

    public NFloat Length => length;
    public NFloat Height => width;

    public Rectangle2D RectanglePosition(Spell spell) => Rectangle2D.NormalFromWizardToCastPosition(spell, Length, Height);
}

/// <summary>The target takes more damage from every hit.</summary>
public partial class WallOfPainEffectSpell : Spell<WallOfPainEffectSpellSettings>
{
    public override StatModifier ModifySourceDamage(BaseBattleObject? damageSource, Creep target) =>
        StatModifier.RelativeIncrease(PrimaryPercentageDamage);
}

public partial class WallOfPainEffectSpellSettings : EffectSpellSettings<WallOfPainSpellSettings>
{
    protected override Spell? InstantiateSpell() => new WallOfPainEffectSpell();
}
