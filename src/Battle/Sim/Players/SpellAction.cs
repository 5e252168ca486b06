namespace Gloamcraft.Battle;

/// <summary>One card play on its way through the lock-step.</summary>
public sealed partial class SpellAction : EventArgs
{
    public readonly RemoteAction RemoteAction;
    public readonly CardInfo? Card;

    /// <summary>On the casting peer, the spell made when the cast was scheduled.</summary>
    public readonly Spell? Spell;

    public SpellAction(RemoteAction remoteAction, WizardPlayer player) : base(player.Controller, true, true)
    {
        RemoteAction = remoteAction;
        Card = player.Deck.GetCard(remoteAction.cardIndex);
    }

    [Shell]
    public SpellAction(Spell spell, CardInfo card, long notBeforeTick) : base(card.Wizard!.Controller, true, true)
    {
        RemoteAction = new RemoteAction();
        Spell = spell;
        Card = card;
    }

    public int Index => RemoteAction.cardIndex;

    [Shell]
    public NVector2 Location => NVector2.zero;
}
