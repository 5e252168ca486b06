using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Owns the running battle: its simulator, its timeline and its views.</summary>
public partial class BattleMaster : GenericSingletonEventDispatcher<BattleMaster>
{
    [Shell] public BattleSimulator? Simulator => null;
    [Shell] public Timeline? Timeline => null;

    [Shell] public BattleViewController3D? ViewController => null;
    [Shell] public float Interpolation => 0;
    [Shell] public bool BattleHasEnded => false;
    [Shell] public Protocol.CreepOwner UserPlayerOwner => default;

    [Shell] public WizardPlayer? GetWizardPlayer(Protocol.CreepOwner owner) => null;

    [Shell] public bool IsPaused => false;

    /// <summary>A replay is being shown.</summary>
    [Shell] public bool IsSpectating => false;

    [Shell] public BattleSimulator? InitializeBattle(BattleInitializationData battleData) => null;

    [Shell]
    public void InitializeBattleLayout(BattleInitializationData battleData)
    {
    }

    [Shell]
    public void InitializeBattleView()
    {
    }

    [Shell]
    public void InitializeBattleGraphics()
    {
    }

    [Shell]
    public void StartTicking()
    {
    }
}
