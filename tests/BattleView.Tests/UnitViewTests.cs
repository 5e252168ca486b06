using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView.Tests;

public class UnitViewTests
{
    [Fact]
    public void Every_unit_is_shown_fighting_and_dying_and_leaves_no_effects()
    {
        using var stage = new ViewStage();
        foreach (var type in Enum.GetValues<UnitType>().Except([UnitType.Undefined, UnitType.Wizard]))
        {
            stage.Sounds.Clear();
            var unit = stage.Summon(type, -1);
            var enemy = stage.Summon(UnitType.Treant, 1, left: false);
            stage.Run(6);
            Assert.Contains("MINION_HIT", stage.Sounds);
            foreach (var creep in stage.Battle.AllCreeps.Where(creep => !creep.IsWizardly).ToList())
                creep.Kill(stage.Fate);
            stage.Run(3.5f);
            Assert.Contains("MINION_DIE", stage.Sounds);
            Assert.True(stage.Views.GetView(unit) == null && stage.Views.GetView(enemy) == null, $"{type} is still shown.");
            // This battle lasts into the overtime, in which the gates crumble.
            string[] left = [.. stage.Effects.Except(["GateCrumbles"])];
            Assert.True(left is [], $"{type} left {string.Join(", ", left)}.");
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Users_units_are_shown_on_the_left_whichever_side_they_are_on(bool userOnTheRight)
    {
        using var stage = new ViewStage(userOnTheRight: userOnTheRight);
        var own = stage.Summon(UnitType.Melee, -4);
        var other = stage.Summon(UnitType.Melee, 4, left: false);
        if (userOnTheRight)
            (own, other) = (other, own);
        stage.Run(0.5f);
        foreach (var (creep, way) in (ReadOnlySpan<(Creep, int)>)[(own, 1), (other, -1)])
        {
            var view = stage.ViewOf(creep).Transform;
            Assert.Equal((-way, way), (MathF.Sign(view.Position.x), MathF.Sign(view.TransformVector(Vector3.Forward).x)));
        }
    }

    [Fact]
    public void Only_giants_drop_onto_the_field_and_their_neighbours_jump()
    {
        using var stage = new ViewStage();
        var neighbour = stage.Summon(UnitType.Melee, -3);
        Assert.Equal(0, HighestOf(neighbour));

        var giant = stage.Summon(UnitType.Abomination, -3);
        stage.Run(ViewStage.Frame);
        Assert.InRange(HeightOf(giant), 1, 2);
        Assert.DoesNotContain("Landing", stage.Effects);
        stage.Until(() => HeightOf(giant) == 0);
        Assert.Contains("Landing", stage.Effects);
        Assert.InRange(HighestOf(neighbour), 0.1f, 0.3f);
        Assert.Equal((0, 0), (HeightOf(giant), HeightOf(neighbour)));

        float HeightOf(Creep unit) => stage.ViewOf(unit).Transform.Position.y;

        float HighestOf(Creep unit)
        {
            var height = 0f;
            for (var i = 0; i < 30; i++)
            {
                stage.Run(ViewStage.Frame);
                height = MathF.Max(height, HeightOf(unit));
            }

            return height;
        }
    }

    [Fact]
    public void Reused_view_of_a_dead_unit_is_reset()
    {
        using var stage = new ViewStage();
        var first = stage.Summon(UnitType.Orvessa, 3, left: false, lane: 1);
        stage.Run(0.5f);
        var view = stage.ViewOf(first);
        view.SetCutout(1, 0);
        first.Kill(stage.Fate);
        stage.Until(() => view.Data == null);

        var next = stage.Summon(UnitType.Orvessa, -3, lane: -1);
        stage.Run(ViewStage.Frame);
        Assert.Same(view, stage.ViewOf(next));
        Assert.Equal(ViewPool.LoadTemplate(next)!.Transform.LocalScale, view.Transform.LocalScale);
        Assert.True(view.MeshRenderer!.EngineEnabled);
        Assert.Same(view.DefaultMaterial, view.CurrentMaterial);
    }

    [Fact]
    public void Death_in_a_frame_longer_than_the_delay_is_still_shown()
    {
        using var stage = new ViewStage();
        var unit = stage.Summon(UnitType.Melee, 0);
        stage.Run(0.5f);
        var view = stage.ViewOf(unit);
        unit.Kill(stage.Fate);
        view.OnUpdateView(view.DeactivationDelay + 1);
        stage.Run(0.3f);
        Assert.Single(stage.Sounds, "MINION_DIE");
        Assert.Contains("MinionDeathBlue", stage.Effects);
    }

    [Fact]
    public void Stun_and_healing_have_effects_and_sounds()
    {
        using var stage = new ViewStage();
        var druid = stage.Summon(UnitType.Druid, -4);
        stage.Run(0.5f);
        druid.TakeDamage(stage.Fate, 100, null);
        stage.Until(() => stage.Effects.Contains("Heal"));
        druid.PutASpellOnMe(SpellType.CommonEffect_00_Stun, LevelInfo.NoUpgrades, CreepOwner.RightPlayer, null);
        stage.Until(() => stage.Effects.Contains("Stun"));
        stage.Until(() => !druid.IsStunned);
        stage.Run(ViewStage.Frame);
        Assert.DoesNotContain("Stun", stage.Effects);
        Assert.Contains("MINION_HEAL", stage.Sounds);
        Assert.Single(stage.Sounds, "MINION_STUN");
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(1.5f, 1)]
    public void One_point_of_damage_plays_no_hit_sound(float damage, int sounds)
    {
        using var stage = new ViewStage();
        var unit = stage.Summon(UnitType.Melee, 0);
        stage.Run(0.5f);
        unit.TakeDamage(stage.Fate, damage, null);
        stage.Run(0.1f);
        Assert.Equal(sounds, stage.Sounds.Count(name => name == "MINION_HIT"));
    }

    [Fact]
    public void Pause_stops_animations_and_the_attack_sound()
    {
        using var stage = new ViewStage();
        var fighter = stage.Summon(UnitType.Melee, 5.2f);
        var walker = stage.Summon(UnitType.Melee, -5, lane: 1);
        stage.Until(() => fighter.CurrentAction is AttackCreepAction);
        stage.Run(0.3f);
        ShownBattle.Current.IsPaused = true;
        stage.Run(ViewStage.Frame);
        var hand = stage.ViewOf(walker).GetBone(Bone.R_Hand)!;
        var held = hand.Position;
        stage.Run(0.5f);
        Assert.Equal(held, hand.Position);
        Assert.Equal(["MINION_ATTACK", "MINION_ATTACK_STOP"], stage.Sounds.Where(name => name.StartsWith("MINION_ATTACK")));
    }

    [Fact]
    public void Arrow_flies_at_constant_height_from_the_bow_to_its_target()
    {
        using var stage = new ViewStage();
        var archer = stage.Summon(UnitType.Ranged, -1, lane: 1);
        var target = stage.Summon(UnitType.Statue, 2, left: false, lane: 1);
        ProjectileView? Arrow() => SceneObject.FindComponents<ProjectileView>().Find(view => view.Data != null);
        stage.Until(() => Arrow() != null);
        var start = Arrow()!.Transform.Position;
        Assert.InRange(Vector3.Distance(start, stage.ViewOf(archer).ProjectileExitPoint!.Transform.Position), 0, 0.15f);
        stage.Until(() => stage.Effects.Contains("Pierce"));
        var burst = SceneObject.FindComponents<VfxPoolingData>().Single(data => data is { Name: "Pierce", IsIdle: false });
        var seen = stage.ViewOf(target).Transform.Position.x;
        Assert.InRange(Vector3.Distance(start with { x = seen }, burst.Transform.Position), 0, 0.01f);
    }

    [Fact]
    public void Winner_cheers_and_loser_dies_once_at_the_end()
    {
        using var stage = new ViewStage();
        stage.Summon(UnitType.Ranged, 3);
        stage.Until(() => SceneObject.FindComponents<ProjectileView>().Exists(view => view.Data != null));
        stage.Battle.KillWizard(CreepOwner.RightPlayer);
        stage.Run(4);
        Assert.True(stage.Views.GetWizard(CreepOwner.LeftPlayer).Animator!.CurrentState().IsName("cheer"));
        Assert.True(stage.Views.GetWizard(CreepOwner.RightPlayer).Animator!.CurrentState().IsName("death"));
        // The sound is played for the wizard, and again for the effect of his death.
        Assert.Equal(2, stage.Sounds.Count(sound => sound == "WIZARD_DEATH_START_PALADIN"));
        Assert.DoesNotContain(SceneObject.FindComponents<ProjectileView>(), view => view.Data != null);
    }

    [Fact]
    public void Only_the_loser_is_shown_dying_if_both_wizards_die_in_one_tick()
    {
        using var stage = new ViewStage();
        foreach (var owner in (CreepOwner[])[CreepOwner.RightPlayer, CreepOwner.LeftPlayer])
            stage.Battle.GetWizard(owner)!.TakeDamageRaw(stage.Fate, stage.Battle.GetWizard(owner)!.MaxHealth, null);
        stage.Run(4);

        Assert.True(ShownBattle.Current.Result is { Winner: CreepOwner.RightPlayer, BothWizardsFell: true });
        var loser = stage.Views.GetWizard(CreepOwner.LeftPlayer);
        var winner = stage.Views.GetWizard(CreepOwner.RightPlayer);
        Assert.True(loser.Animator!.CurrentState().IsName("death"));
        Assert.True(winner.Animator!.CurrentState().IsName("cheer"));
        Assert.Equal((true, false), (loser.Transform.Position.y < 0, winner.Transform.Position.y < 0));
        Assert.Equal(["INGAME_FINALBLOW_DEFEAT"], stage.Sounds.Where(sound => sound.Contains("FINALBLOW")));
    }
}
