namespace Gloamcraft.Battle;

/// <summary>The targets cannot move, and other bodies cannot push them either.</summary>
public partial class EntangleSpell : Spell
{
    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ApplyRoot();
    }
}

public partial class EntangleSpellSettings : SpellSettings<EntangleSpell>;
