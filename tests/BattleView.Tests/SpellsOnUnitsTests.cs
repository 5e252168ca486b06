using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView.Tests;

public class SpellsOnUnitsTests
{
    [Fact]
    public void Unit_is_fully_visible_after_invisibility_even_if_a_long_frame_skips_the_transition()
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
    public void Each_sound_of_a_spell_is_played_once(SpellType type, bool onOwnUnit, string sounds)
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
    public void Mimic_view_follows_its_card_only_until_it_is_disposed()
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
    public void Spell_releases_a_unit_only_if_no_other_spell_has_taken_it_over()
    {
        using var stage = new ViewStage();
        var unit = stage.Summon(UnitType.Treant, 0);
        stage.Run(0.5f);
        var view = stage.ViewOf(unit);
        var first = new SceneObject("first").Transform;
        var second = new SceneObject("second").Transform;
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
