namespace Gloamcraft.Battle;

/// <summary>A player that thinks for itself.</summary>
[Shell]
public partial class AIWizardPlayer(
    PlayerInitializationData data, BattleSimulator simulator, CreepOwner owner, BrainMechanicsSettings? brainSettings)
    : WizardPlayer(data, simulator, owner)
{
    protected readonly BrainMechanicsSettings? brainSettings = brainSettings;

    public override float CastingBufferInSeconds => 0;
}
