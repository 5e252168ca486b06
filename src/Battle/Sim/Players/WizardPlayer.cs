namespace Gloamcraft.Battle;

/// <summary>Changes the cost or level of a player's cards from its first update until it becomes inactive.</summary>
public interface IModifyCardCost
{
    /// <summary>The cost change to display, taking scheduled casts into account.</summary>
    int PredictedCardCostModifier(CardInfo card, List<SpellAction> scheduledActions);

    /// <summary>The cost change that applies when the card is paid.</summary>
    int CardCostModifier(CardInfo card);

    int MaxCardLevel(CardInfo card);
    bool IsActive { get; }
}

/// <summary>One side of a battle: its mana, deck and hand, and the stages of every cast.</summary>
public partial class WizardPlayer : BaseBattleObject
{
    public readonly NDelegate<SpellAction> CardPlayed = new();
    public readonly NDelegate<SpellAction> CardPlayScheduled = new();
    public readonly NDelegate<SpellAction?> SpellCastFailed = new();
    public readonly NDelegate<Interaction> InteractionHappened = new();
    public readonly NDelegate<CardInfo> NotEnoughMana = new();
    public readonly NDelegate NextCardAmountIncreased = new();
    public readonly NDelegate ManaGain = new();
    public readonly NDelegate ManaCapIncreased = new();

    /// <summary>Raised when displayed card costs must be updated.</summary>
    public readonly NDelegate ManaModfiersChanged = new();

    public readonly WizardType WizardType;
    public readonly PlayerInitializationData Data;
    public readonly BattleSimulator Simulator;
    public readonly CardsInHand CardsInHand;
    public readonly DeckInfo Deck;
    public readonly IBattleQuestTracker QuestTracker;
    public string? Name;
    public int AvatarId;
    public readonly WizardsManaTimer ManaTimer;
    public readonly WizardsCooldownQueue CooldownQueue;
    internal readonly List<SpellAction> scheduledActions = new();
    private readonly Dictionary<SpellType, int> spellsCastedNum = new();
    public readonly List<IModifyCardCost> CardModifiers = new();
    public readonly List<(CardInfo Card, NVector2 Position)> AIManaTickSpellCastingPool = new();

    /// <summary>Deck and hand draw random numbers here. The order must be the same on every peer.</summary>
    public WizardPlayer(PlayerInitializationData data, BattleSimulator simulator, CreepOwner owner)
    {
        Owner = owner;
        Data = data;
        WizardType = data.WizardType;
        Name = data.UserInfo?.UserName;
        AvatarId = data.UserInfo?.AvatarId ?? 0;
        Simulator = simulator;
        Initialize(simulator.Controller);
        Deck = new DeckInfo(this);
        CardsInHand = new CardsInHand(Deck, data.StartCardsInHand, data.CardsInHand);
        ManaTimer = new WizardsManaTimer(this);
        CooldownQueue = new WizardsCooldownQueue(this);
        QuestTracker = simulator.HostServices.Events.CreateQuestTracker(this);
    }

    public int Mana
    {
        get => ManaTimer.Mana;
        set => ManaTimer.Mana = value;
    }

    public int MaxMana => ManaTimer.MaxMana;
    public int DisplayedMana => ManaTimer.DisplayedMana;
    public int NextCardAmount => Deck.NextCardAmount;
    public int ScheduledActionsCount => scheduledActions.Count;

    public NFloat ManaCapIncreaseProgress => ManaTimer.ManaCapIncrementProgress;
    public NFloat NextCardsProgress => ManaTimer.ManaCapIncrementProgress;

    protected override void OnAct(NFloat dT)
    {
        ManaTimer.TickManaCap(dT);
        ManaTimer.TickManaGeneration(dT);
        CooldownQueue.Tick();
        Deck.OnAct(dT);
        CheckScheduledActions();
    }

    internal void OnManaCapIncreased() => ManaCapIncreased.Dispatch();

    internal void OnManaCapIncreasePassed() => AddNewCardsInDeck(NextCardAmount, false);

    internal void OnNextCardAmountIncreased() => NextCardAmountIncreased.Dispatch();

    public void AddNewCardsInDeck(int amount, bool extraDraw) => CardsInHand.AddNewCardsInDeck(amount, extraDraw);

    public int NumOfTimesSpellCasted(SpellType type) => spellsCastedNum.GetValueOrDefault(type);

    public void BookmarkSpellStarted(SpellType type) => spellsCastedNum[type] = NumOfTimesSpellCasted(type) + 1;
}
