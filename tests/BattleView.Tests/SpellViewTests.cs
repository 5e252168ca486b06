using System.Linq;
using System.Reflection;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView.Tests;

public sealed class SpellViewTests : IDisposable
{
    private readonly ViewStage stage = new();

    /// <summary>How long a spell's traces stay on the ground.</summary>
    private const float TraceSeconds = 9;

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(SpellType.Generic_06_ChainLightning, "GENERIC_06", "START HIT HIT HIT_STUN")]
    [InlineData(SpellType.Chaos_03_Fireball, "CHAOS_03", "START EFFECT")]
    [InlineData(SpellType.Chaos_16_DragonsBreath, "CHAOS_16", "START BITE BITE")]
    [InlineData(SpellType.Divine_11_HolySpear, "DIVINE_11", "START IMPACT IMPACT IMPACT")]
    [InlineData(SpellType.Generic_07_Shockwave, "GENERIC_07", "START HIT HIT HIT")]
    [InlineData(SpellType.Meteor, "SPELL_METEOR", "START HIT")]
    public void Spell_plays_the_sounds_of_its_steps_in_order(SpellType card, string prefix, string steps)
    {
        Cast(card, Statues(left: false, 1, 2, 3)[0]);
        stage.Run(5);
        var heard = stage.Sounds.Where(name => name.StartsWith(prefix)).Select(name => name[(prefix.Length + 1)..]);
        Assert.Equal(steps, string.Join(' ', heard));
        stage.Run(TraceSeconds);
        Assert.Empty(stage.Effects);
    }

    [Fact]
    public void Each_frozen_unit_has_its_own_ice_effect_until_it_dies_or_thaws()
    {
        var units = Statues(left: false, 1, 3);
        Statues(left: true, -2);
        Cast(SpellType.Freeze, units[0]);
        stage.Run(2);
        Assert.Equal([1f, 3f], ActiveEffects("Frozen").Select(ice => ice.Transform.Position.x).Order());
        units[0].Kill(stage.Fate);
        stage.Run(1);
        Assert.Equal(3, Assert.Single(ActiveEffects("Frozen")).Transform.Position.x);
        stage.Run(6);
        stage.Run(TraceSeconds);
        Assert.Empty(stage.Effects);
    }

    [Fact]
    public void Reused_spell_view_faces_the_side_of_its_new_spell()
    {
        var first = ViewOf(Cast(SpellType.Spell_Fortify, null, CreepOwner.RightPlayer));
        Assert.Equal(-1, first.Transform.LocalScale.x);
        stage.Run(3);
        Assert.Same(first, ViewOf(Cast(SpellType.Spell_Fortify, null)));
        Assert.Equal(1, first.Transform.LocalScale.x);
    }

    [Theory]
    [InlineData(SpellType.Divine_19_MagicShield, CreepOwner.LeftPlayer, 1)]
    [InlineData(SpellType.Generic_01_Shackles, CreepOwner.RightPlayer, 0)]
    public void Wizard_praises_a_combination_only_if_both_buffs_are_its_own(SpellType second, CreepOwner caster, int cries)
    {
        var unit = stage.Summon(UnitType.Brute, -3);
        Cast(SpellType.Generic_05_Haste, unit);
        Cast(second, unit, caster);
        Assert.Equal(cries, stage.Sounds.Count(name => name.Contains("COOL_COMBO")));
    }

    [Fact]
    public void Fireball_flies_in_an_arc_from_the_casters_hand_to_its_target()
    {
        var spell = Cast(SpellType.Chaos_03_Fireball, Statues(left: false, 4)[0]);
        var ball = ViewOf(spell).Transform.Find("Ball")!;
        var hand = stage.Views.GetWizard(spell.Owner).ProjectileExitPoint!.Transform.Position;
        var way = new List<Vector3>();
        for (; spell.IsActive; stage.Run(ViewStage.Frame))
            way.Add(ball.Position);
        Assert.InRange(Vector3.Distance(way[3], hand), 0, 2);
        Assert.True(way.Max(place => place.y) > hand.y + 1);
        Assert.InRange(Vector3.Distance(way[^1], new Vector3(4, 0.2f, 0)), 0, 1.6f);
    }

    [Fact]
    public void Plague_cloud_that_jumps_to_another_lane_stays_near_the_ground()
    {
        var spell = Cast(SpellType.Necromancy_08_Plague, Statues(left: false, 2)[0]);
        stage.Summon(UnitType.Statue, 2, left: false, lane: 1);
        stage.Run(1.4f);
        var cloud = ViewOf(spell).Transform.Find("Cloud")!;
        spell.SingleTarget!.Kill(stage.Fate);
        for (var frame = 0; frame < 20; frame++, stage.Run(ViewStage.Frame))
            Assert.InRange(cloud.Position.y, 0, 1);
        Assert.Contains("NECROMANCY_08_JUMP", stage.Sounds);
    }

    [Theory]
    [InlineData(SpellType.Divine_01_Judgment)]
    [InlineData(SpellType.Illusion_01_Polymorph)]
    [InlineData(SpellType.Illusion_07_Clone_Effect)]
    public void Visual_changes_of_a_unit_are_undone_when_the_spell_ends_early(SpellType card)
    {
        var unit = Statues(left: false, 2)[0];
        var view = stage.ViewOf(unit);
        object Look() => (view.Transform.Position, view.Transform.LocalScale, view.MeshRenderer!.EngineEnabled);
        var before = Look();
        var spell = Cast(card, unit);
        stage.Run(0.8f);
        Assert.NotEqual(before, Look());
        spell.Deactivate();
        stage.Run(1.5f);
        Assert.Equal(before, Look());
    }

    [Fact]
    public void Clone_that_changes_sides_is_not_drawn_inside_out()
    {
        var unit = Statues(left: true, -1)[0];
        var copy = ViewOf(Cast(SpellType.Illusion_07_Clone_Effect, unit)).Transform.Find("Likeness")!;
        foreach (var mirrored in (bool[])[true, false])
        {
            stage.Run(0.3f);
            Assert.Equal(mirrored, stage.ViewOf(unit).MeshRenderer!.Transform.LocalToWorld.Mirrors);
            Assert.Equal(mirrored, copy.LocalToWorld.Mirrors);
            stage.Battle.SwitchSide(unit, null);
        }
    }

    [Fact]
    public void Link_beam_ends_at_the_linked_unit_and_disappears_with_its_death()
    {
        var partner = Statues(left: false, 1)[0];
        var view = (LinkSpellView)ViewOf(Cast(SpellType.Necromancy_20_Link, Statues(left: true, -1)[0]));
        stage.Run(0.3f);
        var farEnd = view.Transform.Find("Link/Far")!.Position;
        Assert.InRange(Vector3.Distance(stage.ViewOf(partner).SpinePosition, farEnd), 0, 0.01f);
        Assert.True(view.Transform.Find("Link/Beam")!.SceneObject.Active);
        partner.Kill(stage.Fate);
        stage.Run(0.3f);
        Assert.True(view.RingIsOn);
        Assert.False(view.Transform.Find("Link/Beam")!.SceneObject.Active);
    }

    [Fact]
    public void Damage_effect_of_a_finished_spell_creates_no_ray()
    {
        var spell = Cast(SpellType.Divine_14_PunishArrogant, stage.Summon(UnitType.Treant, 4, left: false));
        stage.Run(0.2f);
        Assert.Single(ActiveEffects("PunishingRay"));
        stage.Run(2.5f);
        CreepView.GetSpellViewTemplate(spell)!.ApplyDamageEffect(stage.ViewOf(spell.SingleTarget!));
        Assert.Equal(["Smite"], stage.Effects);
    }

    [Fact]
    public void Battle_end_stops_each_spell_once()
    {
        var spell = Cast(SpellType.Necromancy_14_RavenousFlock, Statues(left: true, 0)[0]);
        Statues(left: false, 1);
        stage.Run(1.5f);
        stage.Views.OnBattleEnded(new BattleEndArgs(ShownBattle.Current.Simulator!, CreepOwner.LeftPlayer));
        stage.Run(2);
        Assert.False(spell.IsActive);
        Assert.Single(stage.Sounds, "NECROMANCY_14_LOOP_END");
        Assert.Single(stage.Sounds, "NECROMANCY_14_EFFECT_LOOP_END");
        Assert.Empty(ActiveEffects("Pecked"));
    }

    [Fact]
    public void Effect_copies_the_replacement_mesh_of_a_unit_while_there_is_one()
    {
        var unit = Statues(left: false, 2)[0];
        var spell = Cast(SpellType.Generic_01_Shackles, unit);
        Material own = new(Shader.Find("World/Particle")!), other = new(own), standing = new(own);
        var config = new VfxMatchMinionMeshAndMaterial.MinionConfig
        {
            MinionType = UnitType.Statue,
            UseMinionOriginalMesh = true,
            LeftMaterial = own,
            RightMaterial = other,
        };
        var likeness = AddToView<VfxMatchMinionMeshAndMaterial>(spell, "MinionConfigs", new[] { config }.ToList());
        var body = ((SkinnedRenderer)stage.ViewOf(unit).MeshRenderer!).SharedMesh;
        Assert.Equal((body, own), (likeness.SharedMesh, likeness.SharedMaterial));

        var standIn = AddToView<VfxMarkAsReplacementMesh>(spell, "RightReplacementMaterial", standing);
        standIn.SharedMesh = new Mesh();
        stage.Run(0.3f);
        Assert.Equal((standIn.SharedMesh, standing), (likeness.SharedMesh, likeness.SharedMaterial));
        standIn.GetComponent<VfxMarkAsReplacementMesh>()!.Deactivate();
        stage.Run(0.3f);
        Assert.Equal((body, own), (likeness.SharedMesh, likeness.SharedMaterial));
        Assert.Same(own, AddToView<SwitchMaterialForSide>(spell, "ForLeftOwner", own).SharedMaterial);
    }

    [Theory]
    [InlineData(CreepOwner.LeftPlayer)]
    [InlineData(CreepOwner.RightPlayer)]
    public void Ray_starts_at_the_casters_hand(CreepOwner caster)
    {
        var ray = ViewOf(Cast(SpellType.ScorchingRay, null, caster));
        stage.Run(0.3f);
        var stream = ray.SceneObject.GetComponentInChildren<ReachFromWizard>()!.Transform;
        var hand = stage.Views.GetWizard(caster).ProjectileExitPoint!.Transform.Position;
        Assert.Equal(0, Vector3.Distance(hand, stream.Position), 0.3f);
        Assert.Equal(0, Vector3.Distance(stream.Parent!.Position, stream.TransformPoint(Vector3.Up)), 0.01f);
    }

    private static IEnumerable<VfxPoolingData> ActiveEffects(string effect) =>
        SceneObject.FindComponents<VfxPoolingData>().Where(pooled => !pooled.IsIdle && pooled.Name == effect);

    /// <summary>Adds a skinned mesh and a component to the spell's view, as if its template contained them.</summary>
    private SkinnedRenderer AddToView<T>(Spell spell, string field, object value)
        where T : SubSpellViewBase, IVfxPoolObject, new()
    {
        var part = new SceneObject("Part", ViewOf(spell).SceneObject);
        var renderer = part.AddComponent<SkinnedRenderer>();
        var component = part.AddComponent<T>();
        typeof(T).GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(component, value);
        component.OnFetch();
        return renderer;
    }

    private SpellView ViewOf(Spell spell) => stage.Views.GetSpellView(spell)!;

    /// <summary>Places units that neither walk nor attack.</summary>
    private Creep[] Statues(bool left, params float[] places)
    {
        var units = Array.ConvertAll(places, x => stage.Summon(UnitType.Statue, x, left));
        stage.Run(1.4f);
        return units;
    }

    private Spell Cast(SpellType card, Creep? target, CreepOwner caster = CreepOwner.LeftPlayer)
    {
        var spell = SpellTypeUtil.SpellSettings(card)!.CreateSpell()!;
        Assert.True(stage.Battle.CastSpell(spell, target?.Position ?? new NVector2(0, 0), caster, null));
        stage.Run(ViewStage.Frame);
        return spell;
    }
}
