namespace Gloamcraft.Battle;

/// <summary>The confirmed actions of one player. They are played in order as soon as there is enough mana.</summary>
public sealed partial class WizardsCooldownQueue(WizardPlayer wizard)
{
    public readonly WizardPlayer Wizard = wizard;
    private readonly Queue<SpellAction> actions = new();

    /// <summary>An action with an unknown card index is logged and dropped.</summary>
    public void Add(SpellAction? action)
    {
        if (action == null)
            return;
        if (action.Card == null)
            EngineLog.Error($"There is no card {action.Index} for an action of {action.RemoteAction.owner}");
        else
            actions.Enqueue(action);
    }

    /// <summary>If there is not enough mana for the first card, all later cards wait, whatever they cost.</summary>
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
