namespace Gloamcraft.Battle;

/// <summary>A disease that passes to another creep when its host dies.</summary>
public partial class PlagueSpell : HostHoppingSpell;

public partial class PlagueSpellSettings : HostHoppingSpellSettings
{
    public PlagueSpellSettings() => fromWizardSpeed = 10;

    protected override Spell? InstantiateSpell() => new PlagueSpell();
}
