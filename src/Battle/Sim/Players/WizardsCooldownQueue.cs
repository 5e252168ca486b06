namespace Gloamcraft.Battle;

/// <summary>Confirmed actions of one side, played in order as soon as its mana allows.</summary>
public sealed partial class WizardsCooldownQueue(WizardPlayer wizard)
{
    public readonly WizardPlayer Wizard = wizard;
    private readonly Queue<SpellAction> actions = new();

    /// <summary>An action whose index names no card will never have one.</summary>
    public void Add(SpellAction? action)
    {
        if (action == null)
            return;
        if (action.Card == null)
            EngineLog.Error($"There is no card {action.Index} for an action of {action.RemoteAction.owner}");
        else
            actions.Enqueue(action);
    }

    /// <summary>A card that cannot be paid yet holds back all behind it, whatever they cost.</summary>
    public void Tick()
    {
        while (actions.TryPeek(out var action))
        {
            if (Wizard.Mana < action.Card!.ManaCost)
                return;
            actions.Dequeue();
            Play(action);
        }
    }

    private void Play(SpellAction action)
    {
        try
        {
            Wizard.PlayCard(action);
        }
        catch (Exception exception)
        {
            NLog.FatalError("Error while execting action: " + action + " for player" + Wizard, exception);
        }
    }
}
