using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Checks that sound names are unique, so that the order of banks and their parts does not matter, and that every unit has its
/// sounds. Both modes are checked with all banks that can be loaded at the same time.
/// </summary>
public static class SoundRules
{
    public static void Check(object value, Action<object, string> report)
    {
        if (value is AudioSettings settings)
        {
            foreach (var bank in settings.Configs.Where(bank => !IsPacked(bank.BankPath)))
                report(bank, $"The sound bank '{bank.BankPath}' is not among the packed files.");
        }
        else if (value is AssetBundleConfiguration files)
        {
            foreach (var isEmbedded in (bool[])[true, false])
                new Mode(files.RawFilesConfig.Where(file => IsOf(file, isEmbedded)).Select(file => file.Path)).Check(report);
        }
    }

    private static bool IsPacked(string path) =>
        AssetBundleConfiguration.I?.RawFilesConfig.Any(file => file.Path == path) == true;

    private static bool IsOf(RawFileConfig file, bool isEmbedded) => file.Type == AudioResourcesLoader.BankType
        && (file.IsEmbedded == isEmbedded || file.Name == AudioResourcesLoader.InitBank);

    /// <summary>The banks of one mode, each with the files of which it consists.</summary>
    private sealed class Mode(IEnumerable<string> banks)
    {
        private readonly List<SoundBankFile> files =
            [.. banks.SelectMany(bank => WithParts($"{AssetBundleManager.RawFolder}{bank}/Bank"))];

        public void Check(Action<object, string> report)
        {
            var cues = files.SelectMany(file => file.sounds).ToList();
            foreach (var hidden in Later(cues, cue => cue.name))
                report(hidden, $"There are two sounds '{hidden.name}', and one hides the other.");
            var names = files
                .SelectMany(file => file.events.SelectMany(sound => sound.names.Select(name => new Name(name, sound, file))))
                .ToList();
            foreach (var hidden in Later(names, name => name.Text))
                report(hidden.Event, $"'{hidden.Text}' is there twice, and one hides the other.");
            CheckPatterns([.. names.Where(name => name.Text.Contains('*'))], report);
            var known = cues.Select(cue => cue.name).ToHashSet();
            foreach (var sound in files.SelectMany(file => file.events))
            {
                foreach (var missing in sound.play.Concat(sound.stop).Where(cue => !known.Contains(cue)))
                    report(sound, $"There is no sound '{missing}'.");
            }

            foreach (var cue in cues.Where(cue => cue.switchGroup == GuiAudioSettingsZL.MinionTypeSwitchGroup))
                CheckUnits(cue, known, report);
        }

        /// <summary>Reports units for which the cue has no case, because they would be silent.</summary>
        private static void CheckUnits(SoundCue cue, HashSet<string> cues, Action<object, string> report)
        {
            var units = cue.cases.Where(each => cues.Contains(each.cue)).SelectMany(each => each.states).ToHashSet();
            foreach (var unit in Enum.GetValues<UnitType>().Except([UnitType.Undefined, UnitType.Wizard]))
            {
                if (!units.Contains(unit.ToString()))
                    report(cue, $"'{cue.name}' has no sound for the unit {unit}.");
            }
        }

        private static void CheckPatterns(List<Name> patterns, Action<object, string> report)
        {
            for (var i = 0; i < patterns.Count; i++)
            {
                var (text, sound, file) = patterns[i];
                foreach (var earlier in patterns.Take(i).Where(earlier => earlier.Text != text))
                {
                    if (SoundNames.Matches(text, earlier.Text))
                        report(sound, $"'{text}' is never reached: '{earlier.Text}' comes first.");
                    else if (earlier.File != file && SoundNames.Overlap(text, earlier.Text))
                        report(sound, $"'{text}' and '{earlier.Text}' of another file want the same names.");
                }
            }
        }

        private static IEnumerable<T> Later<T>(IEnumerable<T> all, Func<T, string> name) =>
            all.GroupBy(name).SelectMany(same => same.Skip(1));

        private static IEnumerable<SoundBankFile> WithParts(string path) => Content.Load<SoundBankFile>(path) is { } file
            ? file.parts.SelectMany(WithParts).Prepend(file)
            : [];

        private sealed record Name(string Text, SoundEvent Event, SoundBankFile File);
    }
}
