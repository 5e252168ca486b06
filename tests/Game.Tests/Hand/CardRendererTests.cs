using System.Globalization;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

public class CardRendererTests
{
    [Fact]
    public void Card_renderer_shows_every_kind_of_item_and_every_card() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var face = Show<CardRenderer>("Card");
        var brute = SpellTypeUtil.SpellSettings(SpellType.SpawnUnit_Brute)!;
        (object? Item, string Words)[] cases =
        [
            (SpellType.SpawnUnit_Brute, "5 Level 1 Brute"),
            (new SpellDefinition(SpellType.SpawnUnit_Brute, 3, 0), "5 Level 4 Brute"),
            (new Protocol.UserCardInfo { spellType = (int)SpellType.SpawnUnit_Brute, level = 6 }, "5 Level 7 Brute"),
            (brute.DefaultCardInfoInstance, "5 Brute"),
            ("no card", ""),
        ];
        foreach (var (item, words) in cases)
        {
            face.Data = item;
            Assert.Equal(words, VisibleGui.TextIn(face).Trim());
        }

        // A missing picture, sprite or text ends the run.
        var parts = Show<CardRendererSelectable>("CollectionCard");
        foreach (var card in CardModel.Instance.UnlockedCards)
        {
            face.Data = parts.Data = card;
            play.Step(0.6);
            Assert.Contains(card.SpellSettings!.Title, VisibleGui.TextIn(parts));
        }
    });

    [Fact]
    public void Only_one_card_is_selected_at_a_time() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var a = Show<CardRendererSelectable>("CollectionCard");
        var b = Show<CardRendererSelectable>("CollectionCard");
        a.Data = CardModel.Instance.UnlockedCards[0];
        b.Data = CardModel.Instance.UnlockedCards[1];
        b.MoveBy(200, 0);
        var heard = new List<string>();
        a.Subscribe(CardRendererSelectable.SelectionChanged, () => heard.Add("a " + a.Selected));
        b.Subscribe(CardRendererSelectable.SelectionChanged, () => heard.Add("b " + b.Selected));

        play.Step(0.1).Tap(VisibleGui.MiddleOf(a)).Tap(VisibleGui.MiddleOf(b));
        b.Data = b.Data;
        Assert.Same(b, CardRendererSelectable.SelectedCard);
        b.Data = a.Data;
        Assert.Equal(["a True", "a False", "b True", "b False"], heard);

        a.Selected = true;
        EngineObject.DestroyNow(a.SceneObject);
        Assert.Null(CardRendererSelectable.SelectedCard);
    });

    [Theory]
    [InlineData("2030-05-01 23:00", "2030-05-02 01:00", 1)]
    [InlineData("2030-05-01 08:00", "2030-05-01 23:00", 0)]
    [InlineData("2030-05-01 08:00", "2030-05-03 09:00", 3)]
    [InlineData("2030-05-01 08:01", "2030-05-01 08:00", -1)]
    public void Days_until_expiry_are_calendar_days(string now, string expiry, int days) => Assert.Equal(
        days, UserInfoRenderer.DaysUntil(
            DateTime.Parse(expiry, CultureInfo.InvariantCulture), DateTime.Parse(now, CultureInfo.InvariantCulture)));

    private static T Show<T>(string template)
        where T : NComponent =>
        HintController.GetHolder().InstantiateChild<T>("UIPrefabs/Cards/" + template)!;
}
