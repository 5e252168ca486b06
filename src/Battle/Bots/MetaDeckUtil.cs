namespace Gloamcraft.Battle;

/// <summary>Finds the behaviour tree for a kind of deck.</summary>
public static class MetaDeckUtil
{
    /// <summary>Creates a new tree on every call, so that no two bots share one.</summary>
    public static WizardPlayerBehaviourTree CreateBehaviourTree(MetaDeckType deckType) => deckType switch
    {
        MetaDeckType.ReaperRushDeck => new WraithRushBehaviourTree(),
        MetaDeckType.CorruptorRushDeck => new CorruptorRushBehaviourTree(),
        MetaDeckType.MagicDeck => new MagicMetaBehaviourTree(),
        MetaDeckType.CatapultDeck => new CatapultMetaBehaviourTree(),
        MetaDeckType.SiegeGoblinDeck => new SiegeGoblinBehaviourTree(),
        MetaDeckType.FireWitchDeck => new FireWitchBehaviourTree(),
        MetaDeckType.AbominationDeck => new AbominationBehaviourTree(),
        MetaDeckType.DoubleManaDeck => new DoubleManaOfferingBehaviourTree(),
        MetaDeckType.HeadHuntressDeck => new HeadHuntressBehaviourTree(),
        MetaDeckType.BloodStalkerDeck => new BloodStalkerBehaviourTree(),
        MetaDeckType.StrongholdDeck => new StrongholdBehaviourTree(),
        MetaDeckType.BrakkDeck => new BrakkMetaBehaviourTree(),
        _ => new QuorWizardPlayerBehaviorTree(),
    };
}
