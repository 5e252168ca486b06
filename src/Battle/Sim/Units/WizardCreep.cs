namespace Gloamcraft.Battle;

/// <summary>A wizard on the field: what units walk toward, and whose fall ends the battle.</summary>
public partial class WizardCreep : Creep
{
    public readonly WizardType WizardType;

    [Shell]
    public WizardCreep(WizardType wizardType, int userLevel) => WizardType = wizardType;

    public WizardCreep(WizardType wizardType, int userLevel, string? battlegroundName) : this(wizardType, userLevel) =>
        name = battlegroundName;
}

public partial class WizardDefenseTowerCreep : Creep<WizardDefenseTowerUnitSettings>;
