namespace Gloamcraft.Battle;

/// <summary>The deck and wizard of a scripted bot.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class SinglePlayerOpponentSettings
{
    public List<SpellDefinition> cards = new();
    public WizardType wizardToUse = WizardType.Sentinel;
}
