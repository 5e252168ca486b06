/*
 * Builds a selector that tries the debug node, then the Abomination sequence, and falls back to
 * the pipeline when both refuse or fail.
 */
namespace Gloamcraft.Battle;

/// <summary>Saves mana for the Abomination.</summary>
public class AbominationBehaviourTree : WizardPlayerBehaviourTree
{
    protected override Behaviour<WizardAgent> CreateBlueprint()
    {
        BehavioursList = new();
        return SimpleSelector(new DebugBehaviour(), PlayAbomination(), DefaultStrategy());
    }

    public override string ToString() => "Abomination behaviour tree";

    /// <summary>
    /// The check stands first, because a failure there ends the sequence before the play node is
    /// ticked.
    /// </summary>
    private static Behaviour<WizardAgent> PlayAbomination() => Sequence(
        new CardCanBePlayedInNextXSecondsChecker(SpellType.SpawnUnit_Abomination, 4),
        new PlayCreepOnWeakestLaneWithoutSwarm(SpellType.SpawnUnit_Abomination));

    private static Behaviour<WizardAgent> DefaultStrategy() => Pipeline();
}
