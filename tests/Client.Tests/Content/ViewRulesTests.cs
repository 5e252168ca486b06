namespace Gloamcraft.Client.Tests;

public sealed class ViewRulesTests : ContentRulesTest
{
    [Fact]
    public void Incomplete_view_templates_are_reported()
    {
        Write("ArtPrefabs/Characters/Minions/Minion_Brute", "<Object/>");
        Write("ArtPrefabs/Characters/Minions/Minion_Ranged", """<Object name="Archer"><MinionView/></Object>""");
        Write("GameMechanics/Units/FireWitchUnitSettings", """
            <CreepMechanicsSettings UnitType="FireWitch" sizeRadius="1" maxHealth="1">
              <AttackSettings StrategyType="Range" AttackRange="1" projectileName="Snowball"/>
            </CreepMechanicsSettings>
            """);
        Write("ArtPrefabs/Spells/MeteorSpell", "<Object/>");
        Write("ArtPrefabs/Casting/SpellCast_Arrows", "<Object/>");
        Write("ArtPrefabs/Gates/GateDesert", """<Object><WizardView/></Object>""");
        Write("Mute", """<Object><WizardFigure type="Paladin" exitPoint="@"/></Object>""");
        Write("Intro", """<Object name="Intro"><IntroAnimationEvents/><ClipPlayer clip="Flight"/></Object>""");
        Write("Flight", """<Clip><Event call="IntroCameraCreateWizards"/><Event call="Fanfare"/></Clip>""");

        var faults = string.Join('\n', Faults());
        Assert.All(
        [
            "BruteUnitSettings.xml(1): The root of 'ArtPrefabs/Characters/Minions/Minion_Brute' has no MinionView.",
            "RangedUnitSettings.xml(1): The unit shoots, but 'Archer' has no ProjectileExitPoint.",
            "The template 'ArtPrefabs/Projectiles/Projectile_Snowball' is missing.",
            "The root of 'ArtPrefabs/Spells/MeteorSpell' has no SpellView.",
            "The root of 'ArtPrefabs/Casting/SpellCast_Arrows' has no CastSpellView.",
            "GateDesert.xml(1): The gate has no figure of the wizard Paragon.",
            "Mute.xml(1): No state machine has the parameter 'cheer'",
            "Intro.xml(1): No clip of 'Intro' calls IntroCameraShowFightSign",
            "Intro.xml(1): Nothing on 'Intro' has the method Fanfare",
        ], expected => Assert.Contains(expected, faults));
        Assert.DoesNotContain("IntroCameraCreateWizards", faults);
    }
}
