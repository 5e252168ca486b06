using System.Linq;
using System.Reflection;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>
/// Finds unused components, files, texts and sounds, and parameters that are set on state machines or sounds that do not have
/// them.
/// </summary>
internal sealed class ReachCheck
{
    private readonly ProgramCode code;
    private readonly ContentNames content = new();
    private readonly Names names;

    private ReachCheck()
    {
        code = new ProgramCode(WithReferences(typeof(ReachCheck).Assembly, []));
        names = new Names(code, content);
    }

    public static IEnumerable<string> Faults()
    {
        var check = new ReachCheck();
        var spares = UnreachedAllowList.Read();
        var all = check.Components().Concat(check.Files()).Concat(check.Texts()).Concat(check.UnusedParameters())
            .Concat(Sounds(check.names))
            .Where(unmet => unmet.By == null || !spares.Contains(unmet.By)).ToList();
        return all.Where(unmet => !spares.Contains(unmet.Name)).Select(unmet => unmet.Fault)
            .Concat(check.MissingFiles()).Concat(spares.Except(all.Select(unmet => unmet.Name))
                .Select(name => $"{UnreachedAllowList.File}: '{name}' is in use, or no longer there, and needs no reason."));
    }

    /// <summary>A library that is used only by another library also belongs to the program.</summary>
    private static HashSet<Assembly> WithReferences(Assembly assembly, HashSet<Assembly> known)
    {
        if (!known.Add(assembly))
            return known;
        foreach (var name in assembly.GetReferencedAssemblies())
        {
            if (name.Name!.StartsWith("Gloamcraft.", StringComparison.Ordinal))
                WithReferences(Assembly.Load(name), known);
        }

        return known;
    }

    /// <summary>A class counts as used if a class derived from it is used.</summary>
    private IEnumerable<Unmet> Components()
    {
        var met = new HashSet<Type>();
        foreach (var type in code.Types.Where(type => content.Classes.Contains(type.Name) || code.Made.Contains(type)))
        {
            for (var each = type; each != null && met.Add(each.IsGenericType ? each.GetGenericTypeDefinition() : each);)
                each = each.BaseType;
        }

        return code.Types.Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !met.Contains(type))
            .Select(type => new Unmet(type.Name, $"No template holds the component {type.Name}, and no code makes it."));
    }

    /// <summary>The source of a generated picture has the same path as the picture and counts as used with it.</summary>
    private IEnumerable<Unmet> Files() => Content.Files.GroupBy(file => file.Path).Where(same => !same.Any(IsAsked))
        .Select(same => new Unmet(same.Key, $"Neither code nor content names the file {same.First().DisplayName}."));

    /// <summary>Preload lists ignore paths that do not exist, so such paths must be found here.</summary>
    private IEnumerable<string> MissingFiles()
    {
        var folders = Content.Files.Select(file => file.Path.Split('/')[0]).ToHashSet();
        return content.Values
            .Where(value => folders.Contains(value.Split('/')[0]) && value.Contains('/') && !value.Contains('{')
                && !Content.Exists(value)
                && !Content.Files.Any(file => file.IsBelow(value) || file.IsBelow(AssetBundleManager.RawFolder + value)))
            .Select(value => $"The content names '{value}', and there is no such file.");
    }

    /// <summary>
    /// Localized texts are loaded by folder. Some other types of files can be referred to by only a part of their path.
    /// </summary>
    private bool IsAsked(ContentFile file)
    {
        var inFolder = file.Path[(file.Path.IndexOf('/') + 1)..];
        var isKnownByName = file.IsBelow("Atlases") || file.IsBelow("GameMechanics") || file.Extension == ".scene";
        return file.IsBelow("Localizations") || file.IsBelow("Translations")
            || names.AreAsked(file.Path) || names.AreAsked(inFolder) || names.AreAsked(inFolder + file.Extension)
            || isKnownByName && names.AreAsked(file.Name)
            || file.Extension == ".glsl" && names.AreAsked(Content.Load<Shader>(file.Path)!.Name);
    }

    private IEnumerable<Unmet> Texts() => NLocalization.Instance.DefaultLanguage.Keys.Where(key => !names.AreAsked(key))
        .Select(key => new Unmet(key, $"Neither code nor content asks for the text '{key}'."));

    private IEnumerable<Unmet> UnusedParameters()
    {
        var known = Content.LoadAll<Machine>("").SelectMany(machine => machine.Parameters).Select(parameter => parameter.Name)
            .ToHashSet();
        return code.Parameters.Where(told => !known.Contains(told.Name))
            .Select(told => new Unmet(told.Name, $"{told.By} sets '{told.Name}', but no state machine uses it.", told.By))
            .Concat(code.SoundParameters.Where(told => !content.Values.Contains(told.Name))
                .Select(told => new Unmet(told.Name, $"{told.By} sets '{told.Name}', but no sound bank uses it.", told.By)));
    }

    private static IEnumerable<Unmet> Sounds(Names names)
    {
        var banks = Content.LoadAll<SoundBankFile>("").ToList();
        var events = banks.SelectMany(bank => bank.events).ToList();
        var cues = banks.SelectMany(bank => bank.sounds).ToList();
        var played = events.SelectMany(sound => sound.play).Concat(cues.SelectMany(cue => cue.cases).Select(other => other.cue))
            .ToHashSet();
        return cues.Where(cue => !played.Contains(cue.name))
            .Select(cue => new Unmet(cue.name, $"No event plays the sound '{cue.name}'."))
            .Concat(events.SelectMany(sound => sound.names).Where(name => !name.Contains('*') && !names.AreAsked(name))
                .Select(name => new Unmet(name, $"Nobody posts '{name}', so its sound is never heard.")));
    }

    /// <param name="By">The class that sets the parameter.</param>
    private sealed record Unmet(string Name, string Fault, string? By = null);
}
