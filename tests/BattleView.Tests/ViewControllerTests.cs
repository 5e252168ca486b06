using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView.Tests;

public class ViewControllerTests
{
    /// <summary>No battle between these decks ends earlier.</summary>
    private const int Ticks = 1000;

    [Theory]
    [InlineData(MetaDeckType.BrakkDeck, 1f / 24)]
    [InlineData(MetaDeckType.HeadHuntressDeck, 0.11f)]
    [InlineData(MetaDeckType.ReaperRushDeck, 0.3f)]
    public void Views_and_the_frame_rate_do_not_affect_the_simulation(MetaDeckType decks, float frame)
    {
        using var stage = new ViewStage(decks);
        var shown = ShownBattle.Current.Simulator!;
        var unseen = new BattleSimulator(ViewStage.Data(decks));
        unseen.BattleData.Settings.MapSettings!.InstantiateAll(unseen);
        while (shown.NumberOfTicksDone < Ticks)
        {
            stage.Run(3, frame);
            while (unseen.NumberOfTicksDone < shown.NumberOfTicksDone)
                unseen.Tick(new Tick(unseen.CurrentGameTimeMilliseconds, true, default, null, null, null, false, null));
            Assert.Equal(ViewStage.Hash(unseen), ViewStage.Hash(shown));
        }

        Assert.Contains("MINION_DIE", stage.Sounds);
    }

    [Fact]
    public void Fast_forward_shows_only_objects_that_still_exist()
    {
        using var stage = new ViewStage();
        var gone = stage.Summon(UnitType.Melee, 0);
        var there = stage.Summon(UnitType.Melee, 1);
        there.TakeDamage(stage.Fate, 10, null);
        var scheduler = new ViewScheduler { NewObjects = { gone, there }, DeactivatedObjects = { gone } };
        scheduler.OnViewEvent(new ViewEvent(there, ViewEventType.AttackStart, null));
        scheduler.FastForward();
        Assert.Equal([there], scheduler.NewObjects);
        Assert.Equal(0, scheduler.DeactivatedObjects.Count + scheduler.ViewEvents.Count + there.HealthChanges.Count);
    }

    [Fact]
    public void Unit_that_changes_sides_during_a_connection_loss_gets_the_colours_of_its_new_side()
    {
        using var stage = new ViewStage();
        var unit = stage.Summon(UnitType.Statue, 0);
        stage.Run(0.5f);
        stage.Battle.SwitchSide(unit, null);
        stage.Run(3, frame: 3);
        var sprites = stage.ViewOf(unit).HealthBar!.SceneObject.GetComponentsInChildren<UISprite>(includeInactive: true);
        Assert.Contains(HealthBarHudRenderer.RedProgressSprite, sprites.Select(sprite => sprite.SpriteName));
    }

    [Fact]
    public void Destroyed_view_does_not_prevent_the_deaths_of_others_from_being_shown()
    {
        using var stage = new ViewStage();
        var first = stage.Summon(UnitType.Melee, 0);
        var second = stage.Summon(UnitType.Melee, 1);
        stage.Run(0.5f);
        EngineObject.DestroyNow(stage.ViewOf(first).SceneObject);
        first.Kill(stage.Fate);
        second.Kill(stage.Fate);
        stage.Run(0.5f);
        Assert.Single(stage.Sounds, "MINION_DIE");
    }

    [Fact]
    public void Unit_that_ends_before_its_first_act_does_not_stay_on_the_field()
    {
        using var stage = new ViewStage();
        var unit = stage.Summon(UnitType.Melee, 0);
        unit.Deactivate();
        stage.Run(3);
        Assert.Null(stage.Views.GetView(unit));
    }

    [Fact]
    public void Delayed_object_gets_its_view_when_the_delay_ends()
    {
        using var stage = new ViewStage();
        var unit = stage.Summon(UnitType.Melee, 0);
        var views = new BattleViewController3D();
        var scheduler = new ViewScheduler { NewObjects = { unit } };
        views.Delayer.Delay(scheduler, held => held is Minion);
        views.ActivateNewBattleViews(scheduler);
        Assert.Null(views.GetView(unit));
        views.Delayer.MarkAsReadyToReturn(held => held is Minion);
        views.ActivateNewBattleViews(scheduler);
        Assert.IsType<MinionView>(views.GetView(unit));
    }

    [Fact]
    public void View_for_the_first_unit_of_each_card_is_created_before_the_battle()
    {
        using var stage = new ViewStage();
        var preloaded = SceneObject.FindComponents<MinionView>();
        var units = ViewStage.User!.Deck.CardList.Select(card => card.Settings!.UnitToSpawn)
            .Where(type => type != UnitType.Undefined).Distinct().Select(type => stage.Summon(type, -5)).ToList();
        stage.Run(ViewStage.Frame);
        Assert.NotEmpty(units);
        Assert.All(units, unit => Assert.Contains(stage.ViewOf(unit), preloaded));
        Assert.Null(SceneObject.FindComponent<BattleResourcesLoader>());
    }
}
