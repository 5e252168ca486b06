using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView.Tests;

public class FixtureViewTests
{
    [Fact]
    public void Spawner_plays_one_sound_for_each_unit_and_leaves_nothing_in_its_view()
    {
        using var stage = new ViewStage();
        var spawner = new Spawner(UnitType.Ranged)
        {
            Owner = CreepOwner.LeftPlayer,
            Position = new(-5, 0),
            SpawnRate = 5,
            SpawnProgress = 0,
        };
        spawner.Initialize(stage.Battle);
        stage.Run(3.2f);
        Assert.DoesNotContain("SPAWN_GUARDIAN_LEFT", stage.Sounds);
        stage.Run(6);
        Assert.Equal(2, stage.Sounds.Count(name => name == "SPAWN_GUARDIAN_LEFT"));

        var view = stage.Views.GetView(spawner)!.SceneObject;
        Assert.NotNull(view.Transform.Find("LeftRanged"));
        spawner.Deactivate();
        stage.Run(0.2f);
        Assert.Equal(1, view.Transform.ChildCount);
        Assert.Null(view.GetComponentInChildren<DynamicBatch>());
        Assert.DoesNotContain(view.GetComponentsInChildren<Renderer>(), renderer => renderer.EngineEnabled);
    }

    [Fact]
    public void Gate_shows_damage_from_a_connection_loss_without_waiting_for_the_next_hit()
    {
        using var stage = new ViewStage();
        stage.Run(0.5f);
        var wizard = stage.Battle.GetWizard(CreepOwner.LeftPlayer)!;
        wizard.TakeDamage(stage.Fate, wizard.MaxHealth * 3 / 4, null);
        stage.Run(3, frame: 3);
        Assert.True(stage.Views.GetView(wizard)!.Transform.Find("Broken")!.SceneObject.Active);
    }

    [Fact]
    public void Grave_is_shown_where_its_unit_died_until_it_expires()
    {
        using var stage = new ViewStage();
        var grave = new Grave(stage.Summon(UnitType.Statue, 2, lane: 1), 1, CreepOwner.RightPlayer);
        grave.Initialize(stage.Battle);
        stage.Run(0.5f);
        var view = stage.Views.GetView(grave)!;
        Assert.Equal(new Vector3(2, 0, 2), view.Transform.Position);
        stage.Run(1);
        Assert.False(view.GetComponentInChildren<Renderer>()!.EngineEnabled);
    }

    [Fact]
    public void Announcements_of_destroyed_towers_depend_on_their_side_and_number()
    {
        using var stage = new ViewStage();
        var towers = new[] { CreepOwner.RightPlayer, CreepOwner.RightPlayer, CreepOwner.LeftPlayer, CreepOwner.LeftPlayer }
            .Select((owner, i) => Build(stage, owner, i % 2 * 2 - 1)).ToList();
        stage.Run(0.3f);
        var heard = towers.ConvertAll(tower =>
        {
            stage.Sounds.Clear();
            tower.Kill(stage.Fate);
            stage.Run(0.3f);
            return string.Join(' ', stage.Sounds.Where(name => name.Contains("_TOWER") && name != "TOWER_HURT"))
                .Replace("INGAME_STATE_TOWER_", "").Replace("WIZARDS_VO_FEMALE_NARRATOR_", "");
        });
        Assert.Equal(
        [
            "FIRST_DEFEATED FIRST_OPPONENT_TOWER_DESTROYED",
            "DEFENCES_DOWN BOTH_OPPONENT_TOWERS_DESTROYED",
            "FIRST_TIME_PLAYER_TOWER_ATTACKED DEFENCES_DOWN FIRST_PLAYER_TOWER_DESTROYED",
            "BOTH_PLAYER_TOWERS_DESTROYED",
        ], heard);
    }

    [Fact]
    public void Tower_plays_charge_and_flare_sounds_before_its_projectile_hits()
    {
        using var stage = new ViewStage();
        Build(stage, CreepOwner.LeftPlayer, 0);
        stage.Summon(UnitType.Treant, -2, left: false);
        stage.Until(() => stage.Sounds.Contains("TOWER_PROJECTILE_HIT"));
        Assert.Equal(["TOWER_CHARGE_START", "TOWER_SUBFLARE"], stage.Sounds.Where(name => name.StartsWith("TOWER_")).Take(2));
    }

    private static Creep Build(ViewStage stage, CreepOwner owner, int lane)
    {
        var tower = new TestTower();
        stage.Battle.InitializeCreep(tower, owner, new NVector2(owner == CreepOwner.LeftPlayer ? -5 : 5, lane), null);
        return tower;
    }

    /// <summary>None of the game's records describes a tower, so this one uses an archer's.</summary>
    private sealed class TestTower : Minion
    {
        public TestTower()
        {
            InitializeSettings(UnitType.Ranged, LevelInfo.NoUpgrades);
            templatePath = TowersFolder;
            name = "WizardDefenseTower_Forest";
            projectileName = "Tower";
            IsBuilding = true;
        }
    }
}
