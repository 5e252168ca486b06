namespace Gloamcraft.Battle;

/// <summary>Maps each wizard to its avatar. A player is shown with the avatar of the wizard they are using.</summary>
public static class WizardFaces
{
    public static int AvatarOf(WizardType wizard) => wizard switch
    {
        WizardType.Paladin => 7,
        WizardType.Pyromancer => 9,
        WizardType.Necromancer => 11,
        WizardType.Illusionist => 13,
        WizardType.Nature => 15,
        WizardType.Dracula => 17,
        WizardType.IceQueen => 19,
        WizardType.Sentinel => 21,
        _ => 1,
    };
}
