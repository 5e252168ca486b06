using System.Linq;
using System.Numerics;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The row of cards. It has a renderer for every card that a hand can hold, always in this order: the cards in the row, the
/// empty ones, and those whose card is cast but not yet played.
/// </summary>
public class CardInHandList : CardsInHandGroup, ICheckedContent
{
    private const float FramesPerSecond = 60f;

    /// <summary>From one card's left edge to the next one's.</summary>
    [Authored] public Dimension OffsetBetweenCards = new(80f);

    private readonly List<CardInHandRenderer> scheduledCards = [];

    [Authored] private List<CardInHandRenderer> cards = [];

    /// <summary>In a sixtieth of a second.</summary>
    [Authored] private Dimension cardMovementSpeed;

    public IReadOnlyList<CardInHandRenderer> Cards => cards;

    /// <summary>Cards that are on their way to the field count as gone.</summary>
    public int CardsInRow => Math.Clamp((DataProvider?.Count ?? 0) - scheduledCards.Count, 0, cards.Count);

    public bool HandIsFull => CardsInRow >= Wizard?.Data.CardsInHand;

    public override NRenderer? GetRendererForIndex(int index) => index >= 0 && index < cards.Count ? cards[index] : null;

    /// <summary>A hand can hold the same card twice: then the selected one is meant.</summary>
    public CardInHandRenderer? GetCardRenderer(CardInfo? card) =>
        card == null ? null : cards.Find(slot => slot.Selected && slot.Data == card) ?? cards.Find(slot => slot.Data == card);

    /// <summary>Counted as the player sees them.</summary>
    public CardInHandRenderer? FromTheLeft(int index) =>
        cards.Take(CardsInRow).OrderBy(slot => slot.Place).ElementAtOrDefault(index);

    /// <summary>It no longer counts as scheduled afterwards.</summary>
    public CardInHandRenderer? GetScheduledCardRenderer(CardInfo? card)
    {
        var slot = scheduledCards.Find(scheduled => scheduled.Data == card);
        scheduledCards.Remove(slot!);
        return slot;
    }

    public bool IsScheduled(CardInHandRenderer renderer) => scheduledCards.Contains(renderer);

    /// <summary>Puts every card into its slot at once.</summary>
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
            (cards[i].Index, cards[i].List) = (i, this);
        Renderers.AddRange(cards);
    }

    protected override void EngineUpdate()
    {
        GivePlaces();
        var step = cardMovementSpeed.ActualValue * FramesPerSecond * Clock.FrameTime;
        for (var i = 0; i < CardsInRow; i++)
            cards[i].MoveTo(cards[i].X + Scalar.Clamp(SlotX(i) - cards[i].X, -step, step), 0f);
    }

    /// <summary>Cards that are on their way stay with their renderers.</summary>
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
        // The bin shows a burning copy in its place.
        if (action.Spell is RecycleBinSpell)
            (slot.Enabled, slot.Alpha) = (false, 0f);
        else
            slot.CastAnimation();
    }

    protected override void OnCastFailed(SpellAction? action)
    {
        if (action == null || GetScheduledCardRenderer(CardOf(action)) is not { } slot)
            return;
        MoveToIndex(slot, CardsInRow - 1);
        slot.Deal(slot.Card!);
    }

    /// <summary>After a reconnect cards leave that were never scheduled here.</summary>
    protected override void OnCardInHandRemoved(CardInfo card)
    {
        if ((GetScheduledCardRenderer(card) ?? GetCardRenderer(card)) is not { } slot)
            return;
        MoveToIndex(slot, cards.Count - scheduledCards.Count - 1);
        slot.Draggable?.CancelDrag();
        (slot.Data, slot.Place) = (null, null);
    }

    protected override void OnCardAddedToHand(CardInfo card)
    {
        if (GetRendererForIndex(CardsInRow - 1) is not CardInHandRenderer slot)
            return;
        slot.Deal(card);
        slot.Place = null;
        slot.MoveTo(Width - slot.Width, 0f);
    }

    /// <summary>What the recycle bin takes out of the hand is another card.</summary>
    private static CardInfo? CardOf(SpellAction action) => action.Spell is RecycleBinSpell bin ? bin.RemovedCard : action.Card;

    private float SlotX(int index) =>
        (Width - cards[index].Width) / 2f + ((cards[index].Place ?? 0) - (cards.Count - 1) / 2f) * OffsetBetweenCards.ActualValue;

    /// <summary>
    /// A card stays in its place, whatever comes and goes beside it. New ones take what is free and nearest to the middle, from
    /// left to right.
    /// </summary>
    private void GivePlaces()
    {
        var (inRow, newcomers) = (CardsInRow, 0);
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
    }

    /// <summary>4, 3, 5, 2 and so on, for a hand of eight: cards come from the right, and should not cross the others.</summary>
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
