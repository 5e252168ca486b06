/*
 * Tests the sounds of the client against its real sound banks: whether they know the event names
 * built in code, what happens when the mode changes, and which banks a battle loads. Tests that
 * need the engine initialize it, step the stage twice and terminate it at the end. They judge by
 * the stage's log, by the engine's state, or by the lines reported for crash logs. The remaining
 * tests check the building of names and the conversion of volumes without an engine.
 */
using System.Linq;
using System.Reflection;
using Gloamcraft.Battle;

namespace Gloamcraft.Client.Tests;

public class AudioTests
{
    [Fact]
    public void Sound_banks_of_the_first_mode_contain_every_event_in_the_code()
    {
        using var stage = new GuiStage();
        AudioInitializer.Initialize();
        stage.Step();
        stage.Step();
        Assert.True(AudioInitializer.IsInitialized);

        foreach (var name in EventNames())
            AudioSystem.PostEvent(name);
        // The log is compared after the end of the audio, so a message during the shutdown fails
        // the test too.
        AudioSystem.Terminate();
        Assert.Empty(stage.Logged);
    }

    [Fact]
    public void Changing_the_audio_mode_stops_the_old_sounds_first()
    {
        using var stage = new GuiStage();
        AudioInitializer.Initialize();
        stage.Step();
        stage.Step();
        var heard = new List<bool>();
        AudioInitializer.OnIsInitializedChanged += heard.Add;
        uint music = 0;
        // The sound banks are loaded on other threads.
        System.Threading.SpinWait.SpinUntil(
            () =>
            {
                stage.Step();
                // The id stays 0 as long as the event cannot be played. If that lasts until the
                // limit, the assertion below fails with the id 0.
                return (music = AudioSystem.PostEvent("ENTER_SCENE_MAINMENU")) != 0;
            },
            Hang.Limit);
        Assert.True(AudioEngine.IsPlaying(music));

        Assert.True(AudioInitializer.SwitchMode(ftue: false, skipLoginSound: false));
        // The same request is repeated while the change is still under way. It is accepted again,
        // but must not cause a second restart.
        Assert.True(AudioInitializer.SwitchMode(ftue: false, skipLoginSound: false));
        for (var i = 0; i < 60; i++)
            stage.Step();

        // False comes before true: the old audio ends before the new one is ready.
        Assert.Equal([false, true], heard);
        Assert.False(AudioEngine.IsPlaying(music));
        // The mode is in force by now, so there is nothing to switch.
        Assert.False(AudioInitializer.SwitchMode(ftue: false, skipLoginSound: false));
        AudioInitializer.OnIsInitializedChanged -= heard.Add;
        AudioSystem.Terminate();
    }

    [Fact]
    public void Battle_loads_the_sound_banks_that_it_needs_and_unloads_those_of_the_menu()
    {
        using var stage = new GuiStage();
        AudioInitializer.Initialize();
        stage.Step();
        stage.Step();
        var steps = new List<string>();
        SoundEngineAudioSystem.CrashReportHandler note = steps.Add;
        // ToList makes a copy, which is needed because SetKind changes the list itself.
        var kept = AudioSettings.I!.Configs.ToList();
        try
        {
            // Both wizards of the battle are Paladins, so the forest must be loaded and the
            // terrace, which belongs to the Pyromancer, must not. The mountain hall must appear as
            // the bank that is picked.
            SetKind("Audio/music_forest", AudioBankType.OnlyForWizardInBattle, WizardType.Paladin);
            SetKind("Audio/music_terrace", AudioBankType.OnlyForWizardInBattle, WizardType.Pyromancer);
            SetKind("Audio/music_mountainhall", AudioBankType.PickOneInBattle);
            AudioResourcesLoader.AlwaysLoadAll = false;
            AudioResourcesLoader.LoadMainSounds(ftue: false);
            // Listening begins after the main sounds are loaded, so their lines are not among the
            // steps.
            SoundEngineAudioSystem.OnCrashReportLog += note;

            AudioResourcesLoader.LoadBattleSounds(WizardType.Paladin, WizardType.Paladin, "Desert");
            // The order matters here: the menu's bank is unloaded before the first bank of the
            // battle is loaded.
            Assert.Equal(
                ["UB Audio/Menu", "LB Audio/Battle", "LB Audio/music_forest", "LB Audio/music_desert",
                    "LB Audio/music_mountainhall", "PE INGAME_MUSIC_SET_RANDOM_TO_2"],
                steps);
            steps.Clear();
            AudioResourcesLoader.UnloadBattleSounds();
            Assert.Equal(
                ["UB Audio/Battle", "UB Audio/music_forest", "UB Audio/music_desert", "UB Audio/music_mountainhall",
                    "LB Audio/Menu"],
                steps);
        }
        finally
        {
            SoundEngineAudioSystem.OnCrashReportLog -= note;
            // The settings are shared by all tests, so the same list is refilled. ConfigsPerBank
            // is emptied with it, or it could still hold entries of the changed configurations.
            AudioSettings.I.Configs.Clear();
            AudioSettings.I.Configs.AddRange(kept);
            AudioSettings.I.ConfigsPerBank.Clear();
            AudioSystem.Terminate();
        }

        static void SetKind(string bank, AudioBankType kind, WizardType wizard = default)
        {
            AudioSettings.I!.Configs.RemoveAll(config => config.BankPath == bank);
            AudioSettings.I.Configs.Add(new AudioConfig { BankPath = bank, BankType = kind, ForWizard = wizard });
            AudioSettings.I.ConfigsPerBank.Clear();
        }
    }

    [Theory]
    [InlineData(3, "UI_NAV_BUTTON_TAB03_PRESS")]
    [InlineData(12, "UI_NAV_BUTTON_TAB12_PRESS")]
    public void Tab_sounds_have_two_digits(int index, string name) =>
        Assert.Equal(name, AudioEventsCache.GetMainMenuTabPressName(index));

    [Fact]
    public void Sound_event_names_are_upper_case()
    {
        // Each parenthesis becomes an underscore, hence the one at the end.
        Assert.Equal("UI_MAINMENU_TAB_ENTER_SHOP_1_", AudioEventsCache.GetMainMenuEnterTabName("Shop(1)"));
        Assert.Equal("UI_GUILDS_TABSWITCH_CHAT_IN", AudioEventsCache.GetUiTabSwitchInName("Guilds", "Chat"));
        Assert.Equal("WIZARD_DEATH_START_PYROMANCER", AudioEvents.WizardDeathStart.Name(WizardType.Pyromancer));
    }

    /// <summary>
    /// -6 decibels are 10^(-6/20) = 0.501. By the same formula, -50 would give 0.003, which differs
    /// from 0 at three decimals, so such a low value has to count as silence.
    /// </summary>
    [Theory]
    [InlineData(-50f, 0f)]
    [InlineData(-6f, 0.501f)]
    [InlineData(0f, 1f)]
    public void Decibels_are_converted_to_gain(float decibels, float gain) =>
        Assert.Equal(gain, AudioMath.GetPercentageFromDecibels(decibels), 3);

    /// <summary>
    /// Finds the names by reflection, so that a new text property or event field is tested without
    /// a change here. Names with a gap for a tab are filled with "SHOP".
    /// </summary>
    private static IEnumerable<string> EventNames()
    {
        var settings = new GuiAudioSettingsZL();
        foreach (var property in typeof(GuiAudioSettings).GetProperties().Where(property =>
            property.PropertyType == typeof(string)))
        {
            yield return ((string)property.GetValue(settings)!).Replace("{0}", "SHOP");
        }

        foreach (var field in typeof(AudioEvents).GetFields(BindingFlags.Public | BindingFlags.Static))
        {
            foreach (var name in NamesOf(field.GetValue(null)!))
                yield return name;
        }
    }

    /// <summary>
    /// Expands a cache to one name per wizard or unit, and to two per wizard for spoken lines with
    /// two phases. A field of any other type throws, so it cannot stay untested unnoticed.
    /// </summary>
    private static IEnumerable<string> NamesOf(object cache) => cache switch
    {
        AudioEventCache<WizardType> wizards => Wizards.Select(wizards.Name),
        AudioEventCache<UnitType> units => Enum.GetValues<UnitType>().Select(units.Name),
        AudioEventCacheVO lines => Wizards.SelectMany(wizard => new[] { lines.Phase1.Name(wizard), lines.Phase2.Name(wizard) }),
        _ => throw new InvalidOperationException(),
    };

    private static IEnumerable<WizardType> Wizards =>
        Enum.GetValues<WizardType>().Where(wizard => wizard != WizardType.UndefinedWizard);
}
