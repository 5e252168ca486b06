namespace Gloamcraft.Battle;

/// <summary>A card of a player's deck in this battle.</summary>
public partial class CardInfo : SpellSettingsObject
{
    public readonly WizardPlayer? Wizard;

    /// <summary>The spell of this card's last play.</summary>
    [Streamed] public Spell? LastCastedSpell;

    protected int manaCost;

    /// <summary>0 for none; higher values are drawn first.</summary>
    [Streamed] public int RiggedDraw;

    public CardInfo(SpellSettings? settings, WizardPlayer? wizard)
    {
        Settings = settings;
        Wizard = wizard;
        if (wizard != null) Owner = wizard.Owner;
        if (settings != null) manaCost = settings.ManaCost;
    }

    public virtual int ManaCost => Wizard?.CardCost(this) ?? manaCost;

    public virtual CardInfo CardInHandInfo => this;

    public virtual void OnPlayed()
    {
    }

    /// <summary>A card of the same deck was played.</summary>
    public virtual void OnCardPlayed(CardInfo card)
    {
    }

    [Shell]
    public virtual Spell? CreateSpell(NVector2 position, List<Creep>? initialTargets) => null;

    [Shell]
    public virtual bool CanBePlayed => DisplayEnoughMana;

    public int OriginalManaCost => manaCost;
    public int DisplayedManaCost => Wizard?.DisplayedCardCost(this) ?? manaCost;
    public bool AlreadyScheduled => Wizard!.AlreadyScheduled(this);
    public int Index => Wizard!.Deck.GetCardIndex(this);
    public bool DisplayEnoughMana => manaCost == 0 || Wizard!.ManaForCard(this) >= DisplayedManaCost;
    public NFloat SecondsUntilAvailable => Wizard!.ManaTimer.TimeUntilMana(this);

    /// <summary>The card that takes the place of the next draw, if any.</summary>
    public CardInfo? NextCustomCard => (LastCastedSpell ?? Settings!.ReuseSpell())?.NextCustomCard(Wizard!);

    public override long GenerateNextInstanceId() => Wizard!.Controller!.IDGenerators.CardIds.Generate();
}
