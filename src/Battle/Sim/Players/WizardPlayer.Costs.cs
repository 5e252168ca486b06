namespace Gloamcraft.Battle;

/// <summary>The costs of cards including all modifiers. If a modifier throws an exception, it has no effect.</summary>
public partial class WizardPlayer
{
    public void AddCardModifier(IModifyCardCost? modifier)
    {
        if (modifier == null || CardModifiers.Contains(modifier))
            return;
        CardModifiers.Add(modifier);
        ManaModfiersChanged.Dispatch();
    }

    /// <summary>Removes modifiers that have become inactive.</summary>
    public void CheckManaCostModifiers()
    {
        for (var i = 0; i < CardModifiers.Count;)
        {
            if (CardModifiers[i] is { IsActive: true })
            {
                i++;
                continue;
            }
            CardModifiers.RemoveAt(i);
            ManaModfiersChanged.Dispatch();
        }
    }

    public int CardCost(CardInfo card)
    {
        var cost = card.OriginalManaCost;
        for (var i = 0; i < CardModifiers.Count; i++)
            cost += Ask(CardModifiers[i], card, static (modifier, asked) => modifier.CardCostModifier(asked), 0);
        return Math.Max(0, cost);
    }

    /// <summary>The cost to display, including the effects of the casts that are played before the card.</summary>
    public int DisplayedCardCost(CardInfo card)
    {
        var cost = card.OriginalManaCost;
        for (var i = 0; i < CardModifiers.Count; i++)
            cost += Predicted(CardModifiers[i], card);
        for (var i = 0; i < scheduledActions.Count && scheduledActions[i].Card != card; i++)
        {
            if (scheduledActions[i].Spell is IModifyCardCost modifier)
                cost += Predicted(modifier, card);
        }

        return Math.Max(0, cost);
    }

    /// <summary>The level at which the card will be cast.</summary>
    public int LevelForCard(CardInfo card)
    {
        var highest = int.MaxValue;
        for (var i = 0; i < CardModifiers.Count; i++)
        {
            highest = Math.Min(
                highest, Ask(CardModifiers[i], card, static (modifier, asked) => modifier.MaxCardLevel(asked), int.MaxValue));
        }

        return Math.Min(highest, card.LevelInfo.Level);
    }

    private static int Predicted(IModifyCardCost modifier, CardInfo card) => Ask(
        modifier, card, static (asked, c) => asked.PredictedCardCostModifier(c, c.Wizard!.scheduledActions), 0);

    private static int Ask(IModifyCardCost modifier, CardInfo card, Func<IModifyCardCost, CardInfo, int> question, int otherwise)
    {
        try
        {
            return question(modifier, card);
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception in a card cost modifier", exception);
            return otherwise;
        }
    }
}
