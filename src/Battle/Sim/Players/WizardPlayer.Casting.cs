namespace Gloamcraft.Battle;

public partial class WizardPlayer
{
    /// <summary>How many seconds before its mana is there a card may be cast.</summary>
    [Shell]
    public virtual float CastingBufferInSeconds => 0;

    public virtual RandomnessProvider RandomnessProvider => Simulator.RandomnessProvider;

    /// <summary>The one entry for casting: GUI, bots and scripts. Answers the spell for the cast's preview.</summary>
    [Shell]
    public virtual Spell? ScheduleSpellCasting(CardInfo card, NVector2 position) => null;

    public virtual void ScheduleActionOnServer(SpellAction action) => Simulator.ActionScheduler?.ScheduleAction(action.RemoteAction);

    [Shell]
    public virtual void ScheduleCardInteraction(CardInfo? card, int interactionType)
    {
    }

    [Shell]
    public virtual void ApplyImmediateAction(SpellAction action)
    {
    }

    /// <summary>Tells the local player something; others hear nothing.</summary>
    public virtual void Toast(string text)
    {
    }

    public virtual void ReportError(string text) => EngineLog.Error(text);

    public void ScheduleSpellCastingOnManaTick(CardInfo card, NVector2 position) =>
        AIManaTickSpellCastingPool.Add((card, position));

    /// <summary>Plays a confirmed action, on every peer.</summary>
    [Shell]
    public void PlayCard(SpellAction action)
    {
    }

    [Shell]
    public void ScheduleAction(SpellAction action)
    {
    }

    [Shell]
    public SpellAction? GetScheduledAction(CardInfo card) => null;

    [Shell]
    public bool AlreadyScheduled(CardInfo? card) => false;

    [Shell]
    public int ReservedMana => 0;

    [Shell]
    public int ManaForCard(CardInfo card) => Mana;

    [Shell]
    public bool CardCanBeCasted(CardInfo? card) => card != null;

    [Shell]
    public bool SpellCanBeCasted(CardInfo? card, NVector2 position) => false;

    [Shell]
    public void OnCardFailed(SpellAction? action)
    {
    }

    [Shell]
    public void AddCardModifier(IModifyCardCost? modifier)
    {
    }

    /// <summary>Drops the modifiers that have become inactive.</summary>
    [Shell]
    public void CheckManaCostModifiers()
    {
    }

    [Shell]
    public int CardCost(CardInfo card) => card.OriginalManaCost;

    [Shell]
    public int DisplayedCardCost(CardInfo card) => card.OriginalManaCost;

    [Shell]
    public int LevelForCard(CardInfo card) => card.LevelInfo.Level;
}
