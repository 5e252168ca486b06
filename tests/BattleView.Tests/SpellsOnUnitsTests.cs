using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView.Tests;

public class SpellsOnUnitsTests
{
    [Fact]
    public void An_invisible_unit_comes_back_whole_even_when_a_long_frame_skips_its_return()
    {
        using var stage = new ViewStage();
        var unit = stage.Summon(UnitType.Treant, -5);
        stage.Run(1);
        var body = stage.ViewOf(unit).MeshRenderer!;
        var whole = body.SharedMaterial;
        var spell = Cast(stage, SpellType.Illusion_11_Invisibility, unit);
        stage.Run(1);
        Assert.NotSame(whole, body.SharedMaterial);

        stage.Until(() => !spell.IsActive);
        stage.Run(0.1f);
        stage.Views.GetSpellView(spell)!.OnUpdateView(1);

        Assert.Same(whole, body.SharedMaterial);
    }

    [Theory]
    [InlineData(SpellType.Necromancy_19_Undeath, true, "NECROMANCY_19_START NECROMANCY_19_END")]
    [InlineData(SpellType.Chaos_11_KillingSpree, true, "CHAOS_11_START CHAOS_11_END")]
    [InlineData(SpellType.Divine_03_Repel, false, "DIVINE_03_EFFECT")]
    public void Each_moment_of_a_spell_is_heard_once(SpellType type, bool onOwnUnit, string sounds)
    {
        using var stage = new ViewStage();
        var target = stage.Summon(UnitType.Treant, 0, left: onOwnUnit);
        stage.Summon(UnitType.Treant, 1.2f, left: false);
        stage.Summon(UnitType.Treant, 2.2f, left: false);
        stage.Run(0.5f);

        var spell = Cast(stage, type, target);
        stage.Until(() => !spell.IsActive);
        stage.Run(2);

        Assert.Equal(sounds.Split(), stage.Sounds.Where(sounds.Split().Contains));
    }

    [Fact]
    public void The_mimics_effect_follows_its_card_only_while_it_shows_it()
    {
        using var stage = new ViewStage();
        var card = (MimicCard)Settings(SpellType.Illusion_09_Mimic).CreateCard(ViewStage.User);
        var view = ViewPool.Fetch(card, activate: true, isPreview: false)!;

        card.OnCardPlayed(Settings(SpellType.LavaRift).CreateCard(card.Wizard));
        view.Dispose();
        card.OnCardPlayed(Settings(SpellType.Meteor).CreateCard(card.Wizard));

        Assert.Single(stage.Sounds, "ILLUSION_10_EFFECT");
    }

    [Fact]
    public void A_spell_lets_go_only_of_a_unit_that_it_still_holds()
    {
        using var stage = new ViewStage();
        var unit = stage.Summon(UnitType.Treant, 0);
        stage.Run(0.5f);
        var view = stage.ViewOf(unit);
        var (first, second) = (new SceneObject("first").Transform, new SceneObject("second").Transform);
        view.OverrideWithTransform(first);
        view.OverrideWithTransform(second);
        view.ResetOverride(first);
        second.Position = new Vector3(2, 3, 0);
        stage.Run(0.1f);
        Assert.Equal(3, view.Transform.Position.y);
        view.ResetOverride(second);
        stage.Run(0.1f);
        Assert.Equal(0, view.Transform.Position.y);
    }

    private static SpellSettings Settings(SpellType type) =>
        SettingsProvider.DefaultProvider.SpellSettingFor(type, LevelInfo.NoUpgrades)!;

    private static Spell Cast(ViewStage stage, SpellType type, Creep target)
    {
        var spell = Settings(type).CreateSpell()!;
        Assert.True(stage.Battle.CastSpell(spell, target.Position, CreepOwner.LeftPlayer, null));
        return spell;
    }
}
