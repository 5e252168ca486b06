namespace Gloamcraft.Battle;

/// <summary>Confirmed actions of one side, played in order as soon as its mana allows.</summary>
public sealed partial class WizardsCooldownQueue(WizardPlayer wizard)
{
    public readonly WizardPlayer Wizard = wizard;
    private readonly Queue<SpellAction?> actions = new();

    public void Add(SpellAction? action)
    {
        if (action != null) actions.Enqueue(action);
    }

    [Shell]
    public void Tick()
    {
    }
}
