namespace Gloamcraft.Battle;

/// <summary>A part of a spell that is updated on one creep.</summary>
public partial class SpellEffect : BaseSpell
{
    public SpellEffect(Spell spell, Creep target)
    {
        Spell = spell;
        Initialize(spell.Controller!);
        Target = target;
        Settings = spell.Settings;
    }

    public Spell Spell { get; set; }

    public Creep? Target { get; set; }

    public override NVector2 ViewPosition => Target?.Position ?? NVector2.zero;

    protected virtual void Modify(Creep creep)
    {
    }
}
