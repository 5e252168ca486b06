using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using static Gloamcraft.Game.Tests.HandPlay;

namespace Gloamcraft.Game.Tests;

public class CastingTests
{
    private const string Soldiers = "SpawnUnit_Warrior,SpawnUnit_Archer,SpawnUnit_Brute,SpawnUnit_Skeleton";

    [Theory]
    [InlineData(1422)]
    [InlineData(1280)]
    public void Card_is_cast_into_the_lane_under_the_pointer(int width) => FreshProgram.Run(() =>
    {
        using var play = Begin(Soldiers, width: width);
        User.FillMana();
        var lanes = new List<float>();
        User.CardPlayed.Subscribe(action => lanes.Add(action.Location.ToWorldPosition(0).z));

        play.Press(Slot(0)).Move(Ground(-3, 2)).Step(0.5);
        Assert.InRange((VisibleGui.MiddleOf(Hand.Cards[0].CardHolder) - Ground(-3, 2)).Length, 0f, 4f);
        Assert.NotNull(The<CastSpellView>());
        play.Release().Step(0.5);

        play.Tap(Slot(0)).Tap(Ground(-3, -2)).Step(0.5);

        // Drag slowly, two pixels per frame.
        play.Press(Slot(0));
        for (var point = Slot(0); point.y > Ground(-3, 0).y; point.y -= 2)
            play.Point(point).Frame();
        play.Release().Step(2);

        Assert.Equal([2f, -2f, 0f], lanes);
        AssertRowShowsTheHand();
    });

    [Fact]
    public void Mimic_in_the_hand_shows_the_card_that_was_played_last() => FreshProgram.Run(() =>
    {
        using var play = Begin("SpawnUnit_Brute,Illusion_09_Mimic");
        User.FillMana();
        play.Drag(Slot(0), Ground(-3, 0)).Step(2.5);
        Assert.Contains("Brute", VisibleGui.TextIn(Hand.Cards.First(slot => slot.Card is MimicCard)));
    });

    [Fact]
    public void Card_that_is_not_cast_returns_to_the_hand_and_a_refusal_shows_the_reason() => FreshProgram.Run(() =>
    {
        using var play = Begin("SpawnUnit_Skeleton,SpawnUnit_Abomination,Spell_Rage");

        play.Press(Slot(0)).Move(Ground(0, 0)).Move(Slot(2)).Step(0.2);
        Assert.Empty(SceneObject.FindComponents<CastSpellView>());
        play.Release().Step(1);
        Assert.Null(Toast);

        play.Drag(Slot(1), Ground(0, 0)).Step(1);
        Assert.Equal("Not enough mana yet.", Toast);

        User.FillMana();
        play.Drag(Slot(2), Ground(0, 0)).Step(1);
        Assert.NotEqual("Not enough mana yet.", Toast ?? "Not enough mana yet.");

        play.Press(Slot(0)).Move(Ground(0, 0));
        BattleSpellcastingController.CancelDrag();
        play.Release().Step(1);

        Assert.Equal(0, User.ScheduledActionsCount);
        Assert.Equal(12, User.Mana);
        AssertRowShowsTheHand();
        Assert.All(Hand.Cards.Take(3), AssertRests);
    });

    [Fact]
    public void Lane_highlights_end_if_the_battle_ends_before_the_cast() => FreshProgram.Run(() =>
    {
        using var play = Begin(Soldiers);
        User.FillMana();
        play.Drag(Slot(0), Ground(-3, 0)).Step(0.1);
        Assert.True(The<CastSpellView>().IsPrecast);
        play.Win().Step(0.2);
        Assert.Empty(SceneObject.FindComponents<CastSpellView>());
    });

    [Fact]
    public void Cast_that_waits_for_mana_shows_no_cost_after_the_end_of_the_battle() => FreshProgram.Run(() =>
    {
        using var play = Begin("SpawnUnit_Warrior");
        var card = Hand.Cards[0].Card!;
        User.Mana = card.ManaCost - 1;
        play.Until(() => card.CanBePlayed, "the mana to be near");
        User.ScheduleSpellCasting(card, new NVector2(-3, 0));
        var numbers = TopLayersManager.Instance.GetLayerHolder(PanelDepthsZl.Instance!.FlyingCurrencyLayer);
        play.Win().Framed += () => Assert.Empty(numbers.NTransform);
        play.Step(2);
    });

    [Fact]
    public void Cards_cannot_be_aimed_after_the_end_of_the_battle() => FreshProgram.Run(() =>
    {
        using var play = Begin(Soldiers);
        User.FillMana();
        play.Press(Slot(0)).Move(Ground(-3, 0)).Step(0.2);
        Assert.NotNull(The<CastSpellView>());
        play.Win().Step(0.2).Move(Ground(-2, 1)).Step(0.2);
        Assert.Empty(SceneObject.FindComponents<CastSpellView>());

        play.Release().Press(Slot(1)).Move(Ground(-3, 0)).Step(0.2);
        Assert.Empty(SceneObject.FindComponents<CastSpellView>());
        play.Release();
    });

    [Fact]
    public void Card_returns_to_the_hand_if_its_target_dies_before_the_cast() => FreshProgram.Run(() =>
    {
        using var play = Begin("SpawnUnit_Warrior,Spell_Rage,SpawnUnit_Brute");
        User.FillMana();
        play.Drag(Slot(0), Ground(0, 0)).Step(2).Drag(Slot(0), Ground(-3, 0));
        var rage = Assert.Single(Hand.Cards, slot => slot.IsScheduled);

        Unit.Creep!.Kill(Opponent.MyWizard);
        play.Step(2.5);

        Assert.Equal(SpellType.Spell_Rage, rage.SpellType);
        Assert.NotNull(Toast);
        AssertRowShowsTheHand();
        AssertRests(rage);
    });

    [Fact]
    public void Hand_is_correct_when_cards_leave_in_any_order() => FreshProgram.Run(() =>
    {
        using var play = Begin(Soldiers);
        var hand = User.CardsInHand;
        User.FillMana();

        // After a reconnect, cards are removed that were never scheduled on this client.
        hand.RemoveCardFromHand(hand.Cards[1], true);
        AssertRowShowsTheHand();

        var first = hand.Cards[0];
        var second = hand.Cards[1];
        play.Drag(Slot(0), Ground(0, 0));
        User.ScheduleSpellCasting(second, NVector2.zero);
        hand.RemoveCardFromHand(second, true);
        hand.AddNewCardsInDeck(9, false);

        Assert.Same(first, Assert.Single(Hand.Cards, slot => slot.IsScheduled).Card);
        AssertRowShowsTheHand();
    });

    [Theory]
    [InlineData(1422)]
    [InlineData(1066)]
    public void Number_key_selects_a_card_from_the_left_and_a_click_casts_it(int width) => FreshProgram.Run(() =>
    {
        using var play = Begin(Soldiers, width: width);
        User.FillMana();
        var seen = Hand.Cards.Take(4).OrderBy(slot => VisibleGui.MiddleOf(slot).x).Select(slot => slot.Card).ToList();
        var played = new List<CardInfo?>();
        User.CardPlayed.Subscribe(action => played.Add(action.Card));

        play.Key(KeyCode.Digit4).Key(KeyCode.Digit9).Key(KeyCode.Digit2).Tap(Ground(-3, 0)).Step(0.5);
        // The other cards keep their keys.
        play.Key(KeyCode.Digit1).Tap(Ground(-3, 0)).Step(0.5).Key(KeyCode.Digit4).Tap(Ground(-3, 0)).Step(2);
        // Pressing the key again cancels the selection.
        play.Key(KeyCode.Digit3).Key(KeyCode.Digit3).Tap(Ground(-3, 0)).Step(2);
        Assert.Equal([seen[1], seen[0], seen[3]], played);

        // Keys don't select cards while a popup is open.
        play.Tap("Timer/Pause").Wait("Paused").Key(KeyCode.Digit1);
        Assert.Null(CardRendererSelectable.SelectedCard);
    });

    [Fact]
    public void Escape_returns_a_card_to_the_hand_before_it_opens_the_menu() => FreshProgram.Run(() =>
    {
        using var play = Begin(Soldiers);
        foreach (var select in new Action[] { () => play.Tap(Slot(0)), () => play.Press(Slot(0)).Move(Ground(-3, 0)) })
        {
            select();
            Assert.NotNull(CardRendererSelectable.SelectedCard);
            play.Back().Release().Step(0.5);
            Assert.Null(CardRendererSelectable.SelectedCard);
            Assert.False(BattleViewController2D.Instance!.IsMenuOpen);
        }

        play.Back().Wait("Paused");
    });

    [Fact]
    public void Number_key_also_deselects_a_card_whose_description_is_shown() => FreshProgram.Run(() =>
    {
        using var play = Begin(Soldiers);
        play.Tap(VisibleGui.MiddleOf(Hand.ForKey(0)!)).Step(1.5);
        Assert.True(Casting.CardInHandDescriptionHint!.IsShownAt(CardRendererSelectable.SelectedCard!));

        play.Key(KeyCode.Digit1);

        Assert.Null(CardRendererSelectable.SelectedCard);
    });

    [Fact]
    public void Full_hand_shows_the_recycle_bin_and_an_empty_one_the_draw_card() => FreshProgram.Run(() =>
    {
        using var play = Begin(Soldiers);
        var hand = User.CardsInHand;
        Assert.False(play.Sees("Burn a card") || play.Sees("DrawNext"));

        hand.AddNewCardsInDeck(hand.CardLimit - hand.Cards.Count, false);
        play.Wait("Hand is full").Step(1.2);
        var burnt = Hand.Cards[2].Card;
        play.Drag(Slot(2), VisibleGui.MiddleOf(The<RecycleBinController>())).Wait("Flames")
            .Until(() => !hand.Cards.Contains(burnt!), "it to go");
        AssertRowShowsTheHand();

        User.FillMana();
        while (hand.Cards.Count > 0)
            hand.RemoveCardFromHand(hand.Cards[0], false);
        play.Tap("DrawNext").Until(() => hand.Cards.Count > 0, "a card", 2).Gone("DrawNext").Step(1.5);
        AssertRowShowsTheHand();
        AssertRests(Hand.Cards[0]);
    });

    [Fact]
    public void Holding_a_card_shows_its_description() => FreshProgram.Run(() =>
    {
        using var play = Begin(Soldiers);
        var hint = Casting.CardInHandDescriptionHint!;

        play.Tap(Slot(0)).Press(Slot(1)).Step(0.1);
        Assert.True(hint.IsGloballyTransparent);
        play.Step(0.6);
        Assert.True(hint.IsGloballyVisibleAndNotTransparent);
        Assert.StartsWith(Hand.Cards[1].Card!.Description, hint.Label!.Text);

        play.Release();
        Assert.False(hint.GlobalVisible);
        Assert.True(Hand.Cards[0].Selected);

        // Moving the mouse over the card is enough to show its values.
        play.Move(Ground(0, 0)).Step(0.5);
        Assert.False(hint.GlobalVisible);
        play.Move(Slot(2)).Step(1);
        Assert.True(hint.IsGloballyVisibleAndNotTransparent);
        Assert.Matches(@"\n.*\d", hint.Label.Text);
    });

    [Fact]
    public void Cards_keep_their_positions_when_others_are_played_or_drawn() => FreshProgram.Run(() =>
    {
        using var play = Begin(Soldiers);
        User.FillMana();
        var before = Hand.Cards.Take(Hand.CardsInRow).ToDictionary(slot => slot.Card!, slot => slot.X);
        play.Drag(Slot(1), Ground(0, 0)).Step(1);
        User.CardsInHand.AddNewCardsInDeck(2, false);
        play.Step(1);

        var after = Hand.Cards.Take(Hand.CardsInRow).ToDictionary(slot => slot.Card!, slot => slot.X);
        Assert.All(before.Keys.Where(after.ContainsKey), card => Assert.Equal(before[card], after[card]));
        Assert.Equal(after.Count, after.Values.Distinct().Count());
    });

    [Fact]
    public void Dealt_cards_cover_the_cards_that_they_pass() => FreshProgram.Run(() =>
    {
        using var play = Begin(Soldiers);
        var resting = Hand.Cards.Take(Hand.CardsInRow).ToList();
        User.CardsInHand.AddNewCardsInDeck(2, false);
        play.Step(0.3);
        List<CardInHandRenderer> fromBelow = [.. resting.Take(1), .. Hand.Cards.Take(Hand.CardsInRow).Except(resting)];
        var depths = fromBelow.ConvertAll(slot => slot.SceneObject.GetComponentsInChildren<NComponent>()
            .Where(part => part is { GlobalVisible: true, Widget: not null }).Select(part => part.Widget!.depth).ToList());
        Assert.Equal(3, depths.Count);
        Assert.All(depths.Zip(depths.Skip(1)), pair => Assert.True(pair.First.Max() < pair.Second.Min()));

        play.Step(2);
        Assert.All(Hand.Cards, slot => Assert.False(slot.IsBeingDealt));
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Cards_that_are_drawn_together_do_not_overlap(bool byCard) => FreshProgram.Run(() =>
    {
        using var play = Begin("Deck_DrawNextCard," + Soldiers).Step(byCard ? 0 : 52);
        var hand = User.CardsInHand;
        while (hand.Cards.Count > 2)
            hand.RemoveCardFromHand(hand.Cards[^1], true);
        if (byCard)
            play.Drag(Slot(0), Ground(0, 0)).Step(0.6);
        play.Framed += () =>
        {
            var seen = Hand.Cards.Take(Hand.CardsInRow).Select(slot => slot.CardHolder)
                .Where(card => card.GlobalAlpha > 0.1f).Select(VisibleGui.MiddleOf).ToList();
            Assert.All(seen, (card, index) =>
                Assert.DoesNotContain(seen.Skip(index + 1), other => (other - card).Length < 3));
        };
        play.Until(() => hand.Cards.Count >= 3, "two cards", 30).Step(2);
    });

    [Fact]
    public void Selected_card_is_aimed_at_the_pointer_without_dragging() => FreshProgram.Run(() =>
    {
        using var play = Begin(Soldiers);
        play.Tap(Slot(0)).Move(Ground(-3, 2)).Step(0.2);
        Assert.Equal(1, Casting.CurrentCastSpell!.CastPosition.y);
        play.Move(Ground(-3, -2)).Step(0.2);
        Assert.Equal(-1, Casting.CurrentCastSpell!.CastPosition.y);
        Assert.False(Casting.IsDragging);
    });

    [Fact]
    public void Presented_card_is_shown_above_the_hand_and_moves_to_its_first_slot() => FreshProgram.Run(() =>
    {
        using var play = Begin(Soldiers, width: 1066);
        var deck = Casting.NextCardRenderer!;
        var landed = 0;
        var presented = deck.Parent!.SceneObject.GetComponentsInChildren<NComponent6D>(true)
            .Single(part => part.Name == "NewCard");
        for (var round = 1; round <= 2; round++)
        {
            deck.ShowNewCard(SpellType.SpawnUnit_Warrior, () => landed++);
            play.Wait("NewCardWords");
            Assert.False(Hand.Cards[0].Visible);
            Assert.True(VisibleGui.PointIn(presented, 0.5f, 1f).y < VisibleGui.PointIn(Hand, 0.5f, 0f).y, "It covers the hand.");
            deck.End();
            play.Step(1);
            Assert.Equal(round, landed);
            AssertRowShowsTheHand();
        }
    });
}
