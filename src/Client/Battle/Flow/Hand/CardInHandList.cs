using System.Linq;
using System.Numerics;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The row of cards in the hand. It has a renderer for every card that the hand can hold. They are always ordered as follows:
/// visible cards, empty slots, and cards that have been cast but not played yet.
/// </summary>
public class CardInHandList : CardsInHandGroup, ICheckedContent
{
    private const float FramesPerSecond = 60f;

    /// <summary>The distance between the left edges of two neighbouring cards.</summary>
    [Authored] public Dimension OffsetBetweenCards = new(80f);

    private readonly List<CardInHandRenderer> scheduledCards = [];

    [Authored] private List<CardInHandRenderer> cards = [];

    /// <summary>The distance per 1/60 second.</summary>
    [Authored] private Dimension cardMovementSpeed;

    /// <summary>The leftmost place that was taken since the hand was last empty.</summary>
    private int firstPlace;

    public IReadOnlyList<CardInHandRenderer> Cards => cards;

    /// <summary>Cards that have been cast but not played yet are not counted.</summary>
    public int CardsInRow => Math.Clamp((DataProvider?.Count ?? 0) - scheduledCards.Count, 0, cards.Count);

    public bool HandIsFull => CardsInRow >= Wizard?.Data.CardsInHand;

    public override NRenderer? GetRendererForIndex(int index) => index >= 0 && index < cards.Count ? cards[index] : null;

    /// <summary>If the hand contains the same card twice, the selected one is returned.</summary>
    public CardInHandRenderer? GetCardRenderer(CardInfo? card) =>
        card == null ? null : cards.Find(slot => slot.Selected && slot.Data == card) ?? cards.Find(slot => slot.Data == card);

    /// <summary>
    /// Returns the card for a number key. The first key belongs to the leftmost card. The keys count places instead of cards, so
    /// a card keeps its key when another one is played.
    /// </summary>
    public CardInHandRenderer? ForKey(int index) =>
        cards.Take(CardsInRow).FirstOrDefault(slot => slot.Place == firstPlace + index);

    /// <summary>Also removes the renderer from the list of scheduled cards.</summary>
    public CardInHandRenderer? GetScheduledCardRenderer(CardInfo? card)
    {
        var slot = scheduledCards.Find(scheduled => scheduled.Data == card);
        scheduledCards.Remove(slot!);
        return slot;
    }

    public bool IsScheduled(CardInHandRenderer renderer) => scheduledCards.Contains(renderer);

    /// <summary>Moves every card into its slot immediately.</summary>
    public void AnimateCardsFanOut(Action? onComplete = null)
    {
        GivePlaces();
        for (var i = 0; i < cards.Count; i++)
            cards[i].MoveTo(SlotX(i), 0f);
        onComplete?.Invoke();
    }

    void ICheckedContent.Check(Action<string> report)
    {
        var rules = Content.Load<BattleMechanicsSettings>("GameMechanics/BattleSettings/DefaultBattleSettings");
        if (rules?.CardsInHandPlayer > cards.Count)
            report($"{cards.Count} slots are too few for a full hand");
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        for (var i = 0; i < cards.Count; i++)
        {
            cards[i].Index = i;
            cards[i].List = this;
        }
        Renderers.AddRange(cards);
        firstPlace = cards.Count;
    }

    protected override void EngineUpdate()
    {
        GivePlaces();
        var step = cardMovementSpeed.ActualValue * FramesPerSecond * Clock.FrameTime;
        for (var i = 0; i < CardsInRow; i++)
            cards[i].MoveTo(cards[i].X + Scalar.Clamp(SlotX(i) - cards[i].X, -step, step), 0f);
    }

    /// <summary>Scheduled cards keep their renderers.</summary>
    protected override void OnDataProviderChanged()
    {
        base.OnDataProviderChanged();
        var inRow = new List<CardInfo>(DataProvider as List<CardInfo> ?? []);
        foreach (var scheduled in scheduledCards)
            inRow.Remove(scheduled.Card!);
        for (var i = 0; i < cards.Count - scheduledCards.Count; i++)
            cards[i].Data = i < inRow.Count ? inRow[i] : null;
    }

    protected override void OnManaModifiersChanged() => Refresh();

    protected override void OnCardScheduled(SpellAction action)
    {
        if (GetCardRenderer(CardOf(action)) is not { } slot || IsScheduled(slot))
            return;
        scheduledCards.Add(slot);
        MoveToIndex(slot, cards.Count - 1);
        // The recycle bin shows its own burning copy of the card.
        if (action.Spell is RecycleBinSpell)
        {
            slot.Enabled = false;
            slot.Alpha = 0f;
        }
        else
        {
            slot.CastAnimation();
        }
    }

    protected override void OnCastFailed(SpellAction? action)
    {
        if (action == null || GetScheduledCardRenderer(CardOf(action)) is not { } slot)
            return;
        MoveToIndex(slot, CardsInRow - 1);
        slot.Deal(slot.Card!);
    }

    /// <summary>After a reconnect, cards may be removed that were not scheduled on this client.</summary>
    protected override void OnCardInHandRemoved(CardInfo card)
    {
        if ((GetScheduledCardRenderer(card) ?? GetCardRenderer(card)) is not { } slot)
            return;
        MoveToIndex(slot, cards.Count - scheduledCards.Count - 1);
        slot.Draggable?.CancelDrag();
        slot.Data = null;
        slot.Place = null;
    }

    protected override void OnCardAddedToHand(CardInfo card)
    {
        if (GetRendererForIndex(CardsInRow - 1) is not CardInHandRenderer slot)
            return;
        slot.Deal(card);
        slot.Place = null;
        slot.MoveTo(Width - slot.Width, 0f);
    }

    /// <summary>The recycle bin removes a different card from the hand than the one that was played.</summary>
    private static CardInfo? CardOf(SpellAction action) => action.Spell is RecycleBinSpell bin ? bin.RemovedCard : action.Card;

    private float SlotX(int index) =>
        (Width - cards[index].Width) / 2f + ((cards[index].Place ?? 0) - (cards.Count - 1) / 2f) * OffsetBetweenCards.ActualValue;

    /// <summary>
    /// A card keeps its position when others are added or removed. New cards get the free positions nearest to the centre,
    /// from left to right.
    /// </summary>
    private void GivePlaces()
    {
        var inRow = CardsInRow;
        var newcomers = 0;
        var taken = 0u;
        for (var i = 0; i < cards.Count; i++)
        {
            if (i >= inRow && !IsScheduled(cards[i]))
                cards[i].Place = null;
            if (cards[i].Place is { } place)
                taken |= 1u << place;
            else if (i < inRow)
                newcomers++;
        }

        var free = 0u;
        for (var i = 0; i < cards.Count && newcomers > 0; i++)
        {
            var place = PlaceFromMiddle(i);
            if ((taken & 1u << place) != 0)
                continue;
            free |= 1u << place;
            newcomers--;
        }

        for (var i = 0; i < inRow && free != 0; i++)
        {
            if (cards[i].Place != null)
                continue;
            cards[i].Place = BitOperations.TrailingZeroCount(free);
            free &= free - 1;
        }

        if (inRow == 0)
            firstPlace = cards.Count;
        for (var i = 0; i < inRow; i++)
            firstPlace = Math.Min(firstPlace, cards[i].Place ?? firstPlace);
    }

    /// <summary>
    /// Returns the positions from the centre outwards, for example 4, 3, 5, 2 for a hand of eight. New cards arrive from the
    /// right and should not cross the others.
    /// </summary>
    private int PlaceFromMiddle(int index) => cards.Count / 2 + (index % 2 == 0 ? index / 2 : -(index + 1) / 2);

    private void MoveToIndex(CardInHandRenderer slot, int index)
    {
        cards.Remove(slot);
        cards.Insert(index, slot);
        slot.SiblingIndex = index;
        for (var i = 0; i < cards.Count; i++)
            cards[i].Index = i;
    }
}
