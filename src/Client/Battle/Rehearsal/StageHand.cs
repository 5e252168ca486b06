using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The player's hand in the demonstration of a card that does nothing on the field.</summary>
public sealed class StageHand : NGroup
{
    private const int InitialCards = 3, InitialCardsBeforeDraws = 1;
    private const float Gap = 10f, FlightSeconds = 0.45f, PulseSeconds = 0.5f, Smallest = 0.3f, Pulse = 0.4f;

    /// <summary>The displayed cards. Cards from regular draws are not included.</summary>
    private readonly List<CardInfo> held = [];

    /// <summary>The cards waiting to be shown, because they are added one after the other.</summary>
    private readonly Queue<CardInfo> drawn = [];

    [Authored] private List<CardRenderer> cards = [];
    [Authored] private Color cheaper = Color.Green;
    private WizardPlayer? player;
    private int initialCards;

    /// <summary>If the card draws several others, the hand starts with fewer cards to leave space.</summary>
    public void Follow(WizardPlayer followed, bool drawsMore)
    {
        player = followed;
        Visible = true;
        initialCards = drawsMore ? InitialCardsBeforeDraws : InitialCards;
        SafeSubscribe(followed.CardsInHand.ExtraCardDrawn, card =>
        {
            drawn.Enqueue(card);
            if (drawn.Count == 1)
                Draw();
        });
        SafeSubscribe(followed.ManaModfiersChanged, ShowCosts);
    }

    /// <summary>
    /// Uses the most expensive cards of the deck, because the demonstrated card may reduce the cost of one of them.
    /// </summary>
    public void Deal()
    {
        player!.CardsInHand.Cards.Clear();
        held.Clear();
        drawn.Clear();
        StopAllTimers();
        held.AddRange(player.Deck.CardList
            .DistinctBy(card => card.SpellType).OrderByDescending(card => card.OriginalManaCost).Take(initialCards));
        for (var i = 0; i < cards.Count; i++)
        {
            cards[i].StopAllAnimations(skipCallback: true);
            cards[i].Visible = i < held.Count;
            if (i < held.Count)
                Put(i, PlaceOf(i), 1f);
        }
    }

    /// <summary>The new card comes from the wizard's side, and the other cards move to make room.</summary>
    private void Draw()
    {
        if (held.Count == cards.Count)
            return;
        held.Add(drawn.Peek());
        InvokeAfterSeconds(FlightSeconds, () =>
        {
            if (drawn.TryDequeue(out _) && drawn.Count > 0)
                Draw();
        });
        cards[held.Count - 1].Visible = true;
        Put(held.Count - 1, 0f, Smallest);
        for (var i = 0; i < held.Count; i++)
        {
            var at = i;
            var start = cards[i].X;
            var size = cards[i].Transform.LocalScale.x;
            cards[i].StopAllAnimations(skipCallback: true);
            cards[i].AddAnimation01(
                t => Put(at, Scalar.Lerp(start, PlaceOf(at), t), Scalar.Lerp(size, 1f, t)), EasingFunctions.EaseOutSine,
                FlightSeconds);
        }
    }

    private void ShowCosts()
    {
        foreach (var card in cards.Take(held.Count))
        {
            card.UpdateRenderer();
            var isCheaper = card.Card is { } shown && shown.ManaCost < shown.OriginalManaCost;
            card.ManaCostLabel!.Label!.SetColorAndPreserveAlpha(isCheaper ? cheaper : Color.White);
            if (isCheaper)
                card.ManaGroup!.AddAnimation010(t => card.ManaGroup.ScaleFromCenter(1f + Pulse * t), PulseSeconds);
        }
    }

    private void Put(int index, float x, float scale)
    {
        var renderer = cards[index];
        if (renderer.Data != held[index])
            renderer.Data = held[index];
        renderer.Transform.LocalScale = Vector3.One;
        renderer.MoveTo(x, 0f);
        renderer.ScaleFromCenter(scale);
    }

    /// <summary>If there are many cards, they overlap.</summary>
    private float PlaceOf(int index)
    {
        var step = cards[0].Width + Dimension.ScaledPixelsToReal(Gap);
        return index * (held.Count < 2 ? step : Math.Min(step, (Width - cards[0].Width) / (held.Count - 1)));
    }
}
