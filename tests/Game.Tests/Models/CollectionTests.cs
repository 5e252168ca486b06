using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Battle.SpellType;

namespace Gloamcraft.Game.Tests;

public sealed class CollectionTests
{
    private static readonly SpellType[] Seven =
        [SpawnUnit_Brute, SpawnUnit_Skeleton, SpawnUnit_Warrior, SpawnUnit_Archer,
            SpawnUnit_ShieldBearer, Spell_Arrows, LavaRift];

    [Fact]
    public void Login_ignores_unknown_cards_and_does_not_fill_decks_by_outdated_records() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Expect("twice");
        var login = Login(Seven, deck: Seven[..2]);
        login.cards.InsertRange(1,
        [
            new() { spellType = 99_999 }, new() { spellType = (int)Deck_RecycleBin },
            new() { spellType = (int)Meteor, subLevel = 1 }, new() { spellType = (int)SpawnUnit_Brute, level = 3 },
        ]);
        login.gameMechanicsVersion = GameMechanicsLoader.LoadedVersion + 1;
        Fill(login);
        Assert.Equal(Seven, CardModel.Instance.UnlockedCards.Select(card => card.SpellType));
        Assert.Equal((0, 11, 2), (CardModel.Instance.UnlockedCards[0].Level, login.cards.Count, Deck().Count));

        login.gameMechanicsVersion--;
        Fill(login);
        Assert.Equal(Seven, Deck());
    });

    [Fact]
    public void New_cards_complete_short_decks_but_not_the_one_that_is_being_edited() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var cards = CardModel.Instance;
        var editor = DeckEditingModel.Instance;
        Fill(Login(Seven[..6], deck: Seven[..6]));
        editor.LoadDeck(WizardType.Paragon);
        Assert.Equal((7, 6, true), (editor.DeckSlots, editor.CardsInDeckCount, editor.DeckComplete));

        cards.AddCardOnClient(Meteor, 1, true);
        Assert.Equal((WizardType.Paragon, 6), (editor.ActiveWizard, editor.CardsInDeckCount));
        for (var i = 0; i < 4; i++)
            cards.AddCardOnClient(Meteor, 1, true);
        Assert.Equal(2, Deck().Count(card => card == Meteor));

        // A deck needs spare copies to contain cards twice. Without them, slots stay empty, and the deck is not saved.
        editor.LoadDeck(WizardType.Paragon);
        Assert.Equal((14, 8), (editor.CurrentSpellList.Count, editor.CardsInDeckCount));
        Assert.Equal(SpawnUnit_Skeleton, editor.CurrentSpellList[0]!.SpellType);
        Assert.False(editor.AddCard(cards.GetSpellDefintion(SpawnUnit_Brute), 13));
        Assert.Equal([.. Enumerable.Repeat(true, 7), false],
            editor.DeckSpellPool.Take(8).Select(card => cards.IsCardAlreadyFound(card.SpellType)));

        cards.AddCardOnClient(SpawnUnit_Brute, 1, false);
        cards.AddCardOnClient(SpawnUnit_Archer, 1, false);
        Assert.Equal((14, 4), (Deck().Count, Deck().Count(card => card == SpawnUnit_Brute)));
    });

    [Fact]
    public void Player_is_not_told_if_the_server_refuses_a_deck_that_the_game_has_filled() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.FaultInjector.Unplanned = step => step.Code == Handlers.SaveDeck.Code ? new Fault(FaultKind.Refuse) : null;
        Fill(Login(Seven, deck: Seven[..6]));
        foreach (var card in Seven)
            CardModel.Instance.AddCardOnClient(card, 3, isNew: false);

        Assert.Equal(14, Deck().Count);
        play.Until(() => LoginModel.Instance.IsOutdated, "the refusal").Frame();
        Assert.False(Toaster.IsShowing);
    });

    private static WizardLoginResponse Login(SpellType[] owned, SpellType[] deck)
    {
        var login = new WizardLoginResponse();
        login.cards.AddRange(owned.Select(type => new UserCardInfo { spellType = (int)type }));
        foreach (var type in new[] { WizardType.Paragon, WizardType.Paladin, WizardType.Sentinel })
        {
            login.wizards.Add(new UserWizardInfo { wizardType = type });
            login.wizards[^1].cards.AddRange(deck.Select(card => new UserCardInfo { spellType = (int)card }));
        }
        return login;
    }

    private static void Fill(WizardLoginResponse login)
    {
        CardModel.Instance.Initialize(login);
        WizardModel.Instance.Initialize(login);
    }

    private static List<SpellType> Deck() => WizardModel.Instance.GetActiveDeck()!.ConvertAll(card => card.SpellType);
}
