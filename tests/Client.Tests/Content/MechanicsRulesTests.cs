using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client.Tests;

/// <summary>Tests the content check's rules for records, with broken records in the place of the game's own.</summary>
public sealed class MechanicsRulesTests : ContentRulesTest
{
    [Fact]
    public void Invalid_records_are_reported_with_file_and_line()
    {
        Write("GameMechanics/GeneralBattleSettings", """
            <GeneralBattleSettings AttackSpeed="0.6" SpeedMultiplier="0.1">
              <OvertimeStages>
                <OvertimeStage StageStartTime="10" DamagePercentage="0.01"/>
              </OvertimeStages>
            </GeneralBattleSettings>
            """);
        Write("GameMechanics/BattleSettings/DefaultBattleSettings", """
            <OnlineMechanicsSettings cardsInHandPlayer="8" cardsInHandAi="8" aiWizardHP="1">
              <MapSettings Width="12" Height="4"/>
              <ManaSettings>
                <ManaSettings ManaCap="2" ManaPerSecond="1" ManaCapLifetime="8"/>
                <ManaSettings ManaCap="3" ManaPerSecond="1"/>
              </ManaSettings>
            </OnlineMechanicsSettings>
            """);
        Write("GameMechanics/SpellUpgradeSettings", """
            <SpellUpgradeSettings>
              <Common>
                <Levels><item IsUpgrade="true"/></Levels>
              </Common>
              <Rare><Levels><item IsUpgrade="true"/></Levels></Rare>
              <Epic><Levels><item IsUpgrade="true"/></Levels></Epic>
              <Legendary><Levels><item/><item IsUpgrade="true"/></Levels></Legendary>
            </SpellUpgradeSettings>
            """);
        Write("GameMechanics/Spells/SpawnUnit_BruteSpellSettings", """
            <SpawnUnitSpellSettings manaCost="5" castingTemplate="SpawnUnit" targets="0" UnitType="Undefined">
              <durationSettings hasDuration="true" totalDuration="0"/>
            </SpawnUnitSpellSettings>
            """);
        Write("GameMechanics/Units/MeleeUnitSettings", """
            <CreepMechanicsSettings sizeRadius="0.3">
              <AttackSettings StrategyType="Range" AttackRange="0"/>
            </CreepMechanicsSettings>
            """);

        Assert.Equal(
        [
            "BattleSettings/DefaultBattleSettings.xml(5): the mana phase of cap 3 "
            + "needs ManaPerSecond and ManaCapLifetime above 0",
            "GeneralBattleSettings.xml(3): the first overtime stage must start at 0",
            "SpellUpgradeSettings.xml(2): the table Common ends at level 1, players reach 17",
            "SpellUpgradeSettings.xml(7): level 0 of the table Legendary has 1 small steps, not 0, 2 or 4",
            "Spells/SpawnUnit_BruteSpellSettings.xml(1): AvailableFromLevel names the arena in which a card is found; "
            + "there is no arena 0",
            "Spells/SpawnUnit_BruteSpellSettings.xml(1): there is no record of the unit Undefined",
            "Spells/SpawnUnit_BruteSpellSettings.xml(2): a duration and the period of its ticks must be above 0",
            "Units/MeleeUnitSettings.xml(1): a unit needs health",
            "Units/MeleeUnitSettings.xml(2): a ranged unit needs a range and the name of its projectile",
        ],
        Faults().Select(fault => fault.Replace("GameMechanics/", "")));
    }

    [Fact]
    public void Card_whose_unit_has_no_record_is_reported()
    {
        Write("GameMechanics/Spells/SpawnUnit_BruteSpellSettings",
            """<SpawnUnitSpellSettings UnitType="Brute"><durationSettings/></SpawnUnitSpellSettings>""");
        Content.Open(Folder);
        // The folder has no graphics either, which causes messages of other rules.
        var fault = Assert.Single(Content.Check(), fault => fault.Message.Contains("record"));
        Assert.Equal("there is no record of the unit Brute", fault.Message);
    }

    [Fact]
    public void Arena_without_a_record_for_its_bots_is_reported()
    {
        Write("GameMechanics/ArenaSettings", """
            <ArenaSettings><ArenaInfos><ArenaInfo ArenaLevel="99" BattlegroundName="Forest"/></ArenaInfos></ArenaSettings>
            """);
        Assert.Contains(
            Faults(), fault => fault.EndsWith("the bots of arena 99 lack the record BrainMechanicsSettingsCastleLevel99Hard"));
    }

    [Fact]
    public void Records_are_reloaded_after_the_content_has_changed()
    {
        static int HighestLevel() => SettingsProvider.DefaultProvider.SpellUpgradeSettings!.Common.MaxLevel;
        Write("GameMechanics/SpellUpgradeSettings", """
            <SpellUpgradeSettings><Common><Levels><item IsUpgrade="true"/></Levels></Common></SpellUpgradeSettings>
            """);
        Content.Open(Repository.Content, Folder);
        Assert.Equal(1, HighestLevel());
        Content.Close();
        Assert.Equal(17, HighestLevel());
    }
}
