namespace Gloamcraft.Battle;

/// <summary>A sickness that outlives those who carry it.</summary>
public partial class PlagueSpell : HostHoppingSpell;

public partial class PlagueSpellSettings : HostHoppingSpellSettings
{
    public PlagueSpellSettings() => fromWizardSpeed = 10;

    protected override Spell? InstantiateSpell() => new PlagueSpell();
}
