/*
 * Each test writes one content file with a mistake and compares all faults that the content check
 * then finds. The helpers for writing and checking come from the base class. Whole lists are
 * compared, so a surplus fault or another order fails as well. The number in parentheses is the
 * line within the written text, counted from 1.
 */
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client.Tests;

/// <summary>
/// Tests the content check's rules for sounds. In the game, most of these mistakes would only make a sound silent.
/// </summary>
public sealed class SoundRulesTests : ContentRulesTest
{
    [Fact]
    public void Duplicate_sounds_and_events_are_reported()
    {
        // "Victory" and "FLOW_BATTLE_START" occur only once in this text, so their doubles come
        // from other content, such as the part that it names. Patterns between bars are tried in
        // order, so the wide 'MINE_*' takes every name that 'MINE_OWN_*' could match. A name such
        // as INGAME_MUSIC_SET_RANDOM_TO_X fits both music patterns.
        Write("Raw/Audio/Menu/Bank", """
            <SoundBankFile parts="Audio/Parts/MenuMusic">
              <sounds>
                <SoundCue name="Victory"/>
              </sounds>
              <events>
                <SoundEvent names="FLOW_BATTLE_START"/>
                <SoundEvent names="MINE_*|MINE_OWN_*"/>
                <SoundEvent names="INGAME_MUSIC_*_X" play="Nothing"/>
              </events>
            </SoundBankFile>
            """);

        Assert.Equal(
            [
                "Raw/Audio/Menu/Bank.xml(3): There are two sounds 'Victory', and one hides the other.",
                "Raw/Audio/Menu/Bank.xml(6): 'FLOW_BATTLE_START' is there twice, and one hides the other.",
                "Raw/Audio/Menu/Bank.xml(7): 'MINE_OWN_*' is never reached: 'MINE_*' comes first.",
                "Raw/Audio/Menu/Bank.xml(8): 'INGAME_MUSIC_*_X' and 'INGAME_MUSIC_SET_RANDOM_TO_*' of another file want the same "
                    + "names.",
                "Raw/Audio/Menu/Bank.xml(8): There is no sound 'Nothing'.",
            ],
            Faults());
    }

    [Fact]
    public void Units_without_a_case_in_a_unit_sound_are_reported()
    {
        // Treant gets no case at all. Druid is left out here because it has its own case below,
        // whose cue does not count as a sound for it. Undefined and Wizard have no case either,
        // but must not be reported.
        var others = Enum.GetValues<UnitType>().Except([UnitType.Undefined, UnitType.Wizard, UnitType.Treant, UnitType.Druid]);
        Write("Raw/Audio/Menu/Bank", $"""
            <SoundBankFile parts="Audio/Parts/MenuMusic">
              <sounds>
                <SoundCue name="UnitLaugh" switchGroup="MinionType">
                  <cases>
                    <SoundCase cue="Victory" states="{string.Join('|', others)}"/>
                    <SoundCase cue="Giggle" states="Druid"/>
                  </cases>
                </SoundCue>
              </sounds>
            </SoundBankFile>
            """);

        Assert.Equal(
            [
                "Raw/Audio/Menu/Bank.xml(3): 'UnitLaugh' has no sound for the unit Druid.",
                "Raw/Audio/Menu/Bank.xml(3): 'UnitLaugh' has no sound for the unit Treant.",
            ],
            Faults());
    }

    [Fact]
    public void Sound_bank_that_is_not_packed_is_reported()
    {
        // The type of the bank is a valid one, so only its path can cause the fault.
        Write("DataAssetSingletons/AudioSettings", """
            <AudioSettings><Configs><AudioConfig BankPath="Audio/music_moon" BankType="OnlyForBattle"/></Configs></AudioSettings>
            """);

        Assert.Equal(
            ["DataAssetSingletons/AudioSettings.xml(1): The sound bank 'Audio/music_moon' is not among the packed files."],
            Faults());
    }
}
