using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView.Tests;

/// <summary>Tests views that records can use, although none does at present.</summary>
public class RareViewTests
{
    [Fact]
    public void Castle_is_mirrored_and_shows_hits_and_its_destruction()
    {
        using var stage = new ViewStage();
        var castle = new WizardCreep(WizardType.Paragon, 1, "Castle")
        {
            Owner = CreepOwner.RightPlayer,
            Position = new(3, 0),
            MaxHealth = 1000,
        };
        castle.Initialize(stage.Battle);
        stage.Summon(UnitType.Melee, 2);
        stage.Until(() => stage.Effects.Contains("Boulder"));

        Assert.Equal(-1, Assert.IsType<CastleView>(stage.Views.GetView(castle)).Transform.LocalScale.x);
        Assert.Contains("INGAME_BASE_CONSTRUCT_START", stage.Sounds);
        castle.Deactivate();
        stage.Until(() => stage.Effects.Contains("CastleFall"));
    }

    [Fact]
    public void Healers_projectile_plays_its_sound_and_returns_to_the_pool()
    {
        using var stage = new ViewStage();
        var healer = stage.Summon(UnitType.Ranged, 0);
        stage.Summon(UnitType.Statue, 2, left: false);
        stage.Run(0.2f);
        var bolt = new MinionProjectile(healer, "Healer", 1, 3);
        bolt.Initialize(stage.Battle);
        stage.Run(0.1f);

        var view = Assert.IsType<HealerProjectileView>(stage.Views.GetView(bolt));
        Assert.Contains("DIVINE_06_FIRE", stage.Sounds);
        stage.Until(() => view.Data == null);
    }

    [Fact]
    public void Preview_of_several_projectiles_has_a_ray_from_the_first_target_to_each_other()
    {
        using var stage = new ViewStage();
        Creep[] targets = [.. new[] { 0, 0.6f, -0.8f }.Select(x => stage.Summon(UnitType.Statue, x, left: false))];
        var record = Content.Clone(SpellTypeUtil.SpellSettings(SpellType.LavaRift)!);
        record.SpellType = SpellType.LavaRift;
        record.LevelInfo = LevelInfo.NoUpgrades;
        record.castingTemplate = CastingTemplateType.MultipleProjectiles;
        var view = CastSpellViewPool.Fetch(record.CreateCard(ViewStage.User!)!, targets[0].Position)!;
        stage.Run(0.1f);

        Assert.Equal([0.6f, 0.8f], Rays().Select(ray => MathF.Round(ray.LocalScale.z, 1)).Order());
        view.SceneObject.Destroy();
        stage.Run(0.1f);
        Assert.Empty(Rays());

        static List<Transform> Rays() => SceneObject.FindComponents<Transform>().FindAll(each => each.Name == "Ray");
    }
}
