namespace Gloamcraft.Battle;

/// <summary>What acts for a bot: its player, its tuning and the behaviour tree of its deck.</summary>
[Shell]
public class WizardAgent : IObjectWithBehaviour<WizardAgent>
{
    public WizardAgent(WizardPlayer character, BrainMechanicsSettings brainSettings)
    {
        WizardPlayer = character;
        this.brainSettings = brainSettings;
        Bundle = new Bundle { Agent = this };
        BehaviourToBundleMap = new Dictionary<object, Bundle>();
        BehaviourManager = new BehaviourManager<WizardAgent>(this);
    }

    public Bundle? Bundle { get; set; }
    public Dictionary<object, Bundle> BehaviourToBundleMap { get; set; }
    public BehaviourManager<WizardAgent> BehaviourManager { get; set; }
    public WizardPlayer WizardPlayer { get; set; }
    public BrainMechanicsSettings brainSettings { get; set; }
    public string AgentString => "Wizard Agent";
}
