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

    /// <summary>A card of the same deck was played.</summary>
    public virtual void OnCardPlayed(CardInfo card)
    {
    }

    /// <summary>A spell of this card, prepared at a place. Without a list it chooses its own targets.</summary>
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
    /// The mana is there, or will be within the player's casting buffer; the confirmed action then waits for it. What no
    /// mana cap allows would wait for ever and block every card behind it.
    /// </summary>
    public virtual bool CanBePlayed => DisplayedManaCost <= Wizard!.ManaTimer.ManaCap
        && (DisplayEnoughMana || SecondsUntilAvailable <= (NFloat)Wizard.CastingBufferInSeconds);

    public int OriginalManaCost => manaCost;
    public int DisplayedManaCost => Wizard?.DisplayedCardCost(this) ?? manaCost;
    public bool AlreadyScheduled => Wizard!.AlreadyScheduled(this);
    public int Index => Wizard!.Deck.GetCardIndex(this);
    public bool DisplayEnoughMana => manaCost == 0 || Wizard!.ManaForCard(this) >= DisplayedManaCost;
    public NFloat SecondsUntilAvailable => Wizard!.ManaTimer.TimeUntilMana(this);

    /// <summary>The card that takes the place of the next draw, if any.</summary>
    public CardInfo? NextCustomCard => (LastCastedSpell ?? Settings!.ReuseSpell())?.NextCustomCard(Wizard!);

    public override long GenerateNextInstanceId() => Wizard!.Controller!.IDGenerators.CardIds.Generate();

    // Somebody may hold the player's cards down to a lower level.
    private SpellSettings? CastSettings()
    {
        var own = LevelInfo;
        var level = Wizard?.LevelForCard(this) ?? own.Level;
        return level < own.Level
            ? SettingsProvider.DefaultProvider.SpellSettingFor(SpellType, new LevelInfo(level, 0, own.Table))
            : Settings;
    }
}

/// <summary>A card whose play shows an effect in the hand.</summary>
public partial class IHasVfxCard : CardInfo
{
    public readonly NDelegate<object?> ViewEvent = new();

    public IHasVfxCard(SpellSettings settings, WizardPlayer? wizard) : base(settings, wizard)
    {
        templatePath = CardVfxFolder;
        name = SpellTypeLookup.ToStringLookup(settings.SpellType);
    }
}
