namespace Gloamcraft.Battle;

/// <summary>Finds and scores the plays that a bot can make with its cards.</summary>
public abstract class AIBrain : TemporaryListProvider
{
    public float SackPriority;
    public Dictionary<float, float> HowGoodMySideIsAfterDelay = new();
    public Dictionary<float, float> HowGoodEnemySideIsAfterDelay = new();
    protected BrainMechanicsSettings aiSettings;

    protected AIBrain(WizardPlayer aiWizard, BrainMechanicsSettings aiSettings)
    {
        WizardPlayer = aiWizard;
        Owner = aiWizard.Owner;
        this.aiSettings = aiSettings;
    }

    public CreepOwner Owner { get; set; }
    public WizardPlayer WizardPlayer { get; set; }
    public WizardCreep MyWizard => CurrentBattle.Controller.GetWizard(Owner)!;
    public WizardCreep EnemyWizard => CurrentBattle.Controller.GetWizard(CreepOwnerUtil.GetOpposite(Owner))!;
    public float getSackPriority() => -1000;

    /// <summary>The best play of a card.</summary>
    public abstract AIIdeaResponse ThinkAbout(CardInfo? card, bool alwaysFindTarget);

    /// <summary>All plays of a card that are worth considering.</summary>
    public abstract List<AIIdeaResponse> ThinkAboutAll(CardInfo? card, bool alwaysFindTarget);
}
