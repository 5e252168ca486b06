using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Protocol;

namespace Gloamcraft.Game.Tests;

public sealed class RewardRevealTests
{
    [Fact]
    public void Every_combination_of_rewards_is_shown_and_granted_once() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        string[] mixes =
        [
            "Gold:50,Gems:5", "Gold:0", "Meteor:2", "Void_Small:3", "Void_Small:3,Realm_Large:1",
            "Freeze:1,Arcana_Medium:2,Gold:7",
            "Meteor,Freeze,Lightning,LavaRift,HealingWave,Preparation,Resurrection,"
                + "ScorchingRay,Spell_Rage,Spell_Arrows,Void_Large",
        ];
        foreach (var mix in mixes)
        {
            play.GiveRewards(mix);
            if (!mix.StartsWith("Gold"))
                play.Reveal();
            play.HasSettled();
        }

        var popup = ClaimChestPopup.Show(Chest3D.FreeChestPath, releaseMutex: false, popHeader: true, null);
        play.Expect("Reward type not supported: Rating").Step(3);
        popup.ShowRewards([new Reward { type = RewardType.Rating, rating = 5 }]);
        play.HasSettled();
    });

    [Fact]
    public void New_card_is_presented_and_then_added_to_the_collection() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.ChangeOnServer(player => player.State.cards.RemoveAll(card => card.spellType == (int)SpellType.SpawnUnit_Vampir));
        play.Sleep(1)
            .Until(
                () => play.CanPress("Battle") && !CardModel.Instance.IsCardAlreadyFound(SpellType.SpawnUnit_Vampir), "a login");

        play.GiveRewards("SpawnUnit_Vampir:2,Meteor:3").Wait("Click to turn a card").Step(1).Tap("700,700").Step(0.5).Back();
        Assert.IsType<NewCardOpeningPopup>(PopupManager.Instance.TopPopupAddon);
        play.Wait("New card!").Step(1).Back().Wait("x2");
        var reveal = (OrbOpeningPopup)PopupManager.Instance.TopPopupAddon!;
        var turned = PlaceOf(reveal.AllRenderers[0]);
        var next = PlaceOf(reveal.AllRenderers[1]);
        Assert.Equal(0.5, (reveal.MyComponent.PivotPosition(0.5f, 0).x - next) / (turned - next), 0.02);
        play.Tap("700,700").Wait("METEOR").Wait("Click to continue").Gone("Click to turn a card");
        Assert.False(CardModel.Instance.IsCardAlreadyFound(SpellType.SpawnUnit_Vampir));
        play.Reveal().HasSettled();

        static float PlaceOf(OrbOpeningCard card) => card.CardAnimations.ActiveCardTransform.Position.x;
    });

    /// <summary>The rewards disappear before the last click, and the button for a match is below them.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.5)]
    public void Fast_clicks_through_rewards_start_no_match(double pause) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Home();
        var battle = VisibleGui.MiddleOf(Target.Parse("MainScreen/Battle").Matches()[0]);

        play.GiveRewards("Meteor:2,Gold:50").Wait("Click to turn a card");
        while (PopupManager.Instance.IsAnyPopupOpened)
            play.Tap(battle).Step(pause);
        play.Tap(battle).Step(3);

        Assert.False(play.Sees(BattlePlay.Waiting));
    });

    [Theory]
    [InlineData(1422, 1, 384, 0, 711, 400)]
    [InlineData(1422, 2, 384, 1, 922.2, 400)]
    [InlineData(1066, 5, 190.4, 0, 114.2, 400)]
    [InlineData(1422, 7, 211.3, 0, 246.2, 241.5)]
    [InlineData(1422, 7, 211.3, 5, 594.8, 558.5)]
    [InlineData(1066, 10, 190.4, 9, 951.8, 542.8)]
    public void Reward_grid_fits_the_screen_and_centres_each_row(
        int screenWidth, int cards, double width, int index, double x, double y)
    {
        var layout = new RevealLayout(new Vector2(screenWidth, 800), 144, 75, new Vector2(0.1f, 0.2f));
        Assert.Equal(width, layout.GridSize(cards).x, 0.1);
        Assert.Equal(x, layout.GridCenter(index, cards).x, 0.1);
        Assert.Equal(y, layout.GridCenter(index, cards).y, 0.1);
    }
}
