namespace Gloamcraft.Battle;

/// <summary>The behaviour tree for one kind of deck.</summary>
public abstract partial class WizardPlayerBehaviourTree : BehaviourTree<WizardAgent>
{
    public List<Behaviour<WizardAgent>>? BehavioursList { get; set; }

    public override string Print(int indent) => Root.Print(0);

    protected override Dictionary<string, object?>? NeededBundleInformation(WizardAgent owner) => null;
}
