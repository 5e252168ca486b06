namespace Gloamcraft.Battle;

/// <summary>Succeeds with a random probability, which makes the bot skip its turn.</summary>
public class SkipTurnBehaviour : WizardBehaviour
{
    protected override Status Update() =>
        Answer(DetermineBehaviour.flipCoin(Owner.brainSettings.ProbabilityForTurnSkip, RandomnessProvider));
}

public class AddCurrentHandBehaviour(List<CardInfo> cardsInHand) : WizardBehaviour
{
    protected override Status Update()
    {
        cardsInHand.Clear();
        cardsInHand.AddRange(Hand);
        return Status.Success;
    }
}

public class AddCurrentSpellsInHandBehaviour(List<CardInfo> spellsInHand, List<SpellType> particularSpells) : WizardBehaviour
{
    protected override Status Update()
    {
        spellsInHand.Clear();
        foreach (var card in Hand)
        {
            if (particularSpells.Contains(card.SpellType))
                spellsInHand.Add(card);
        }

        return Answer(spellsInHand.Count > 0);
    }
}

public class AddCurrentSpellsInHandExceptCertainBehaviour(List<CardInfo> spellsInHand, List<SpellType> exceptSpells)
    : WizardBehaviour
{
    protected override Status Update()
    {
        spellsInHand.Clear();
        foreach (var card in Hand)
        {
            if (!exceptSpells.Contains(card.SpellType))
                spellsInHand.Add(card);
        }

        return Answer(spellsInHand.Count > 0);
    }
}
