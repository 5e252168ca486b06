namespace Gloamcraft.Battle;

/// <summary>The wizards of the game.</summary>
public partial class WizardMechanicsSettings : SerializableSettings
{
    public List<WizardType> AllWizards = new();
    public List<WizardType> ExpansionWizards = new();
}
