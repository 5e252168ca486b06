using System.IO;
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using static Gloamcraft.Game.Tests.DeckPlay;

namespace Gloamcraft.Game.Tests;

public class DeckEditorTests
{
    private static readonly Vector2 BesideTheSlots = new(990, 250), BesideTheCollection = new(400, 440);

    [Fact]
    public void Enabled_upgrade_button_performs_the_next_step() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().OpenEditor().OpenInfo(SpellType.SpawnUnit_Warrior);
        while (!play.Sees("Action/Level up"))
            play.Tap(MainButton).Step(1.2);
        play.Tap(MainButton).Wait("Level 2!").Tap(MainButton).Until(() => play.Read("Power/Steps") == "1/2", "the next step");
    });

    [Fact]
    public void Cards_can_be_replaced_by_click_before_a_slow_server_has_saved_the_deck() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().OpenEditor();
        play.DelayAnswer(Handlers.SaveDeck.Code);

        foreach (var card in (SpellType[])[SpellType.Freeze, SpellType.Preparation])
        {
            play.Tap(InCollection(card)).Tap(BesideTheSlots).Step(1);
            Assert.True(Editing.AlreadyInDeck(card), $"{card} is missing.");
        }
    });

    [Fact]
    public void Selected_card_stays_selected_when_a_slow_server_confirms_an_upgrade() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).OpenEditor();
        play.DelayAnswer(Handlers.UpgradeCard.Code, 3);
        play.OpenInfo(SpellType.SpawnUnit_Archer).Tap(MainButton).Step(1.2).Back().Step(0.5).Tap(InCollection(SpellType.Freeze));
        Assert.True(SessionZl.GameworldServer.AwaitsServer);

        play.Settle().Tap(BesideTheSlots).Step(0.1);

        Assert.True(Editing.AlreadyInDeck(SpellType.Freeze));
    });

    [Fact]
    public void Popup_that_opens_by_itself_is_drawn_in_front_of_the_selected_card() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false });
        play.RepeatTutorials(Models.TutorialType.EditDeckFullDeckTutorial);
        play.Tap("MainScreen/Deck").Until(() => Top is EditDeckController, "the editor").Step(0.25).Tap(AtSlot(3));
        Assert.NotNull(CardRendererSelectable.SelectedCard);
        play.Until(() => Top is AlertPopup, "the notice");
        IsInFront();

        play.Step(1).Tap("Got it").Step(1).Tap(AtSlot(3));
        Assert.NotNull(CardRendererSelectable.SelectedCard);
        play.ShowLevelUp(5);
        IsInFront();

        static void IsInFront()
        {
            Assert.Null(CardRendererSelectable.SelectedCard);
            var popups = PopupManager.Instance;
            Assert.True(popups.PopupHolder.PanelAddon!.depth < popups.TopPopup!.PanelThatDrawsMe!.depth, "The popup is dimmed.");
        }
    });

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1920, 820)]
    public void Collection_fills_the_width_of_every_screen(int width, int height) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false, Width = width, Height = height }).OpenEditor();
        play.Step(0.5);
        var collection = HandPlay.The<EditDeckAllSpellsList>();
        Assert.Equal(0, VisibleGui.PointIn(collection, 0, 0).x, 1f);
        Assert.Equal(Platform.Screen.Width, VisibleGui.PointIn(collection, 1, 0).x, 1f);
    });

    [Fact]
    public void Changed_deck_and_upgraded_card_are_used_in_the_next_battle_and_after_a_restart()
    {
        var folder = Directory.CreateTempSubdirectory("deck-").FullName;
        try
        {
            FreshProgram.Run(() =>
            {
                using var play = Play.StartVeteran(new PlayOptions { DataFolder = folder, Pictures = false }).OpenEditor();
                play.Drag(InCollection(SpellType.Lightning), AtSlot(12)).Step(0.2);
                Assert.Equal(SpellType.Lightning, Slot(12).SpellType);

                play.OpenInfo(SpellType.Lightning).Tap(MainButton).Wait("Level 2!").Step(4).Back();
                play.Tap("Page/Practice").Tap("Fight").BattleStarted();
                HasTheNewCard();
            });
            FreshProgram.Run(() =>
            {
                using var play = Play.StartVeteran(new PlayOptions { DataFolder = folder, Pictures = false });
                play.Tap("MainScreen/Battle").BattleStarted();
                HasTheNewCard();
            });
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }

        static void HasTheNewCard()
        {
            var cards = HandPlay.User.Deck.CardList;
            var lightning = Assert.Single(cards, card => card.Settings!.SpellType == SpellType.Lightning);
            Assert.Equal(1, lightning.Settings!.LevelInfo.Level);
            Assert.Single(cards, card => card.Settings!.SpellType == SpellType.SpawnUnit_Brute);
        }
    }

    [Fact]
    public void Cards_are_moved_by_drag_and_click_and_an_incomplete_deck_keeps_the_editor_open() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).OpenEditor();
        var camera = Slot(0).CameraEventManager!.Camera!;

        // Move the mouse more sideways than down.
        play.Drag(AtSlot(0), new Vector2(900, 620)).Step(0.1);
        Assert.Null(Slot(0).Data);
        play.Back().Tap("Keep editing").Step(0.5);
        Assert.IsType<EditDeckController>(Top);

        // A card that is new in the deck goes into the free slot, wherever it is dropped.
        play.Drag(InCollection(SpellType.Freeze), AtSlot(13));
        play.Press(InCollection(SpellType.Freeze)).Move(AtSlot(6)).Step(0.7);
        Assert.True(camera.Orthographic);
        play.Release().Step(0.7);
        Assert.False(camera.Orthographic);
        Assert.Equal([SpellType.Freeze, SpellType.Freeze], [Slot(0).SpellType, Slot(6).SpellType]);

        play.Tap(InCollection(SpellType.Preparation)).Tap(BesideTheSlots).Step(0.1);
        Assert.Contains(SpellType.Preparation, (SpellType[])[Slot(6).SpellType, Slot(13).SpellType]);
        var saved = Editing.CurrentSpellList.Select(card => card!.SpellType).Order().ToList();

        play.Tap(AtSlot(2)).Tap(BesideTheCollection).Step(0.1);
        Assert.False(Editing.DeckComplete);
        play.Tap("Page/Practice").Tap("Restore deck").Step(0.5);
        Assert.Equal(saved, Editing.CurrentSpellList.Select(card => card!.SpellType).Order());

        // A horizontal drag scrolls the collection, which ends a selection there.
        var place = InCollection(SpellType.Freeze);
        play.Tap(InCollection(SpellType.Preparation)).Drag(place, place - new Vector2(400, 0)).Step(2);
        Assert.Null(CardRendererSelectable.SelectedCard);
        Assert.True(HandPlay.The<EditDeckAllSpellsList>().MainPanel.ContentOffset.x < -200);
        play.Back().Wait("MainScreen/Battle");
        Assert.Null(EditDeckController.Instance);
    });

    [Fact]
    public void Escape_while_dragging_and_a_double_click_while_opening_do_not_break_popups() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Home();
        var point = new Vector2(1253, 425);
        play.Tap(point).Step(0.2).Tap(point).Step(1);
        Assert.IsType<EditDeckController>(Top);

        play.Press(AtSlot(0)).Move(BesideTheSlots).Back().Step(0.5).Release().Step(0.5);
        play.Tap("Header/Settings").Step(0.5).Tap("SettingsPopup/Change").Step(0.5);
        Assert.IsType<ChangeLanguagePopup>(Top);
    });

    [Fact]
    public void Hint_about_missing_cards_is_shown_and_can_be_dismissed() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false });
        play.Wait("MainScreen/Deck");
        var kept = CardModel.Instance.UnlockedCards.Take(5).Select(card => (int)card.SpellType).ToList();
        play.WithAccount(player =>
        {
            player.State.cards.RemoveAll(card => !kept.Contains(card.spellType));
            foreach (var wizard in player.State.wizards)
            {
                wizard.cards.Clear();
                wizard.cards.AddRange(player.State.cards);
            }
        });
        play.OpenEditor();
        Assert.Contains("Find 3 more cards", play.Read("Hint/Words"));

        var first = AtSlot(0).x;
        float MovedAfterPull(float pixels)
        {
            play.Press(new Vector2(1000, 120)).Move(new Vector2(1000 + pixels, 120)).Step(0.2).Release().Step(1);
            return AtSlot(0).x - first;
        }
        Assert.Equal(0, MovedAfterPull(-60), 1f);
        Assert.Equal(-560, MovedAfterPull(-120), 1f);
        Assert.Equal(-560, MovedAfterPull(60), 1f);
        Assert.Equal(0, MovedAfterPull(120), 1f);
    });
}
