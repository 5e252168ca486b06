namespace Gloamcraft.Battle;

/// <summary>Holds its targets to their place, also against other bodies.</summary>
public partial class EntangleSpell : Spell
{
    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ApplyRoot();
    }
}

public partial class EntangleSpellSettings : SpellSettings<EntangleSpell>;
