namespace Gloamcraft.Battle;

/// <summary>A card of a player's deck in one battle.</summary>
public partial class CardInfo : SpellSettingsObject
{
    public readonly WizardPlayer? Wizard;

    /// <summary>The spell from the last time this card was played.</summary>
    [Streamed] public Spell? LastCastedSpell;

    protected int manaCost;

    /// <summary>The draw priority of the card. Higher values are drawn first, 0 means no priority.</summary>
    [Streamed] public int RiggedDraw;

    public CardInfo(SpellSettings? settings, WizardPlayer? wizard)
    {
        Settings = settings;
        Wizard = wizard;
        if (wizard != null)
            Owner = wizard.Owner;
        if (settings != null)
            manaCost = settings.ManaCost;
    }

    public virtual int ManaCost => Wizard?.CardCost(this) ?? manaCost;

    public virtual CardInfo CardInHandInfo => this;

    public virtual void OnPlayed()
    {
    }

    /// <summary>Called when a card of the same deck is played.</summary>
    public virtual void OnCardPlayed(CardInfo card)
    {
    }

    /// <summary>
    /// Creates a spell of this card and prepares it at a position. Without a list of targets the spell finds its own.
    /// </summary>
    public virtual Spell? CreateSpell(NVector2 position, List<Creep>? initialTargets)
    {
        var spell = CastSettings()?.CreateSpell();
        if (spell == null)
            return null;
        spell.Init(Wizard!.Controller!, position, Owner, initialTargets, true);
        spell.Parent = this;
        return spell;
    }

    /// <summary>
    /// True if there is enough mana, or will be within the player's casting buffer. In the second case the confirmed action
    /// waits for the mana. A card that costs more than the highest mana cap cannot be played, because it would wait forever
    /// and block the cards behind it.
    /// </summary>
    public virtual bool CanBePlayed => DisplayedManaCost <= Wizard!.ManaTimer.ManaCap
        && (DisplayEnoughMana || SecondsUntilAvailable <= (NFloat)Wizard.CastingBufferInSeconds);

    public int OriginalManaCost => manaCost;
    public int DisplayedManaCost => Wizard?.DisplayedCardCost(this) ?? manaCost;
    public bool AlreadyScheduled => Wizard!.AlreadyScheduled(this);
    public int Index => Wizard!.Deck.GetCardIndex(this);
    public bool DisplayEnoughMana => manaCost == 0 || Wizard!.ManaForCard(this) >= DisplayedManaCost;
    public NFloat SecondsUntilAvailable => Wizard!.ManaTimer.TimeUntilMana(this);

    /// <summary>The card that replaces the next drawn card, or null.</summary>
    public CardInfo? NextCustomCard => (LastCastedSpell ?? Settings!.ReuseSpell())?.NextCustomCard(Wizard!);

    public override long GenerateNextInstanceId() => Wizard!.Controller!.IDGenerators.CardIds.Generate();

    // An active spell can limit the player's cards to a lower level.
    private SpellSettings? CastSettings()
    {
        var own = LevelInfo;
        var level = Wizard?.LevelForCard(this) ?? own.Level;
        return level < own.Level
            ? SettingsProvider.DefaultProvider.SpellSettingFor(SpellType, new LevelInfo(level, 0, own.Table))
            : Settings;
    }
}

/// <summary>A card that shows an effect in the hand when it is played.</summary>
public partial class IHasVfxCard : CardInfo
{
    public readonly NDelegate<object?> ViewEvent = new();

    public IHasVfxCard(SpellSettings settings, WizardPlayer? wizard) : base(settings, wizard)
    {
        templatePath = CardVfxFolder;
        name = SpellTypeLookup.ToStringLookup(settings.SpellType);
    }
}
