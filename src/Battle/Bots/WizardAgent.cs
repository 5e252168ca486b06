namespace Gloamcraft.Battle;

/// <summary>The agent of a bot: its player, its settings and the behaviour tree for its deck.</summary>
public class WizardAgent : IObjectWithBehaviour<WizardAgent>
{
    private readonly BehaviourTree<WizardAgent> rootBehaviourTree;

    /// <summary>Builds the whole tree immediately, because building it may read the player's hand and deck.</summary>
    public WizardAgent(WizardPlayer character, BrainMechanicsSettings brainSettings)
    {
        WizardPlayer = character;
        this.brainSettings = brainSettings;
        rootBehaviourTree = MetaDeckUtil.CreateBehaviourTree(character.Data.MetaDeckType);
        Bundle = new Bundle { Agent = this };
        BehaviourToBundleMap = new Dictionary<object, Bundle>();
        BehaviourManager = new BehaviourManager<WizardAgent>(this);
        rootBehaviourTree.Owner = this;
        BehaviourManager.ChangeBehaviour(rootBehaviourTree, false);
    }

    public virtual BehaviourManager<WizardAgent> BehaviourManager { get; set; }
    public virtual Bundle? Bundle { get; set; }
    public virtual Dictionary<object, Bundle> BehaviourToBundleMap { get; set; }
    public virtual string AgentString => "Wizard Agent";
    public virtual int ActionQueueCapacity => 128;
    public WizardPlayer WizardPlayer { get; set; }
    public BrainMechanicsSettings brainSettings { get; set; }
    public Behaviour<WizardAgent>? CurrentBehaviour { get; set; }

    public BehaviourTree<WizardAgent> CreateBehaviourTree(MetaDeckType deckType) => MetaDeckUtil.CreateBehaviourTree(deckType);
}
