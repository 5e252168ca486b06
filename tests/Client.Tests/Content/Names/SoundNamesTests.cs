using System.Linq;
using System.Text.RegularExpressions;
using static Gloamcraft.Client.Tests.Mentions;
using static Gloamcraft.Client.Tests.Series;

namespace Gloamcraft.Client.Tests;

/// <summary>
/// Checks that every event has a sound, or is listed as silent. Names that are complete in the code must be listed completely,
/// because a "*" would also match misspelt names. Buttons are the exception: they all make a sound.
/// </summary>
public class SoundNamesTests
{
    private static readonly Regex Posted =
        new(@"(PostEvent|PlaySound|PostAudioEvent|AudioUtil\.OnPress)\(", RegexOptions.RightToLeft);
    private static readonly Regex Shouted = new(@"^[A-Z][A-Z0-9]*(_([A-Z0-9]|\{\})*)+$");
    private static readonly Regex OfButton = new("^UI_.*_(PRESS|RELEASE)$");

    /// <summary>The names to which each class appends "_PRESS" or "_IN". A name is empty if it is not a constant.</summary>
    private static readonly ILookup<string, string> Stems = InClient
        .Where(mention => Regex.IsMatch(mention.Text, mention.Before.Contains('+') ? "_(PRESS|IN)$" : "^_PRESS$"))
        .ToLookup(mention => mention.Class, mention => mention.Text[..mention.Text.LastIndexOf('_')]);

    /// <summary>Classes that choose the name of a button's sound when it is pressed.</summary>
    private static readonly HashSet<string> Choosers = ClientClassesWith(@"OnButton\(\w+, \(\) =>");

    private readonly HashSet<string> listed;
    private readonly Regex answered;

    public SoundNamesTests()
    {
        ClientProgram.RegisterContent();
        var events = Platform.Content.LoadAll<SoundBankFile>("Audio/Parts").SelectMany(bank => bank.events);
        listed = [.. events.SelectMany(soundEvent => soundEvent.names)];
        answered = new($"^({string.Join('|', listed.Select(name => Regex.Escape(name).Replace(@"\*", ".*")))})$");
    }

    /// <summary>
    /// The events in the code. They are identified by the method that they are passed to, or by a first word that the sound banks
    /// also use.
    /// </summary>
    private IEnumerable<Mention> InCode
    {
        get
        {
            var families = listed.Select(name => name.Split('_')[0]).ToHashSet();
            return InClient.Where(mention => Shouted.IsMatch(mention.Text) && (families.Contains(mention.Text.Split('_')[0])
                || (Posted.IsMatch(mention.Before) && !mention.Before.Contains('+'))));
        }
    }

    /// <summary>
    /// The events in the content. The audio settings contain only the end of the names for the battlegrounds' music.
    /// </summary>
    private static IEnumerable<Mention> InTemplates =>
        InContent.Where(mention => Regex.IsMatch(mention.Before, "(AudioEvent|(Enter|Exit)EventName)$")
                || (Shouted.IsMatch(mention.Text) && mention.Before is not ("names" or "keywords" or "parameter")))
            .Select(mention => mention.File == "AudioSettings.xml"
                ? mention with { Text = GuiAudioSettingsZL.EnterScene + mention.Text.ToUpperInvariant() }
                : mention);

    [Fact]
    public void Every_complete_sound_event_name_exists_in_a_sound_bank() => AssertAll(
        InCode.Concat(InTemplates).Where(mention => !mention.IsPattern && !IsStem(mention)),
        mention => listed.Contains(mention.Text) || (OfButton.IsMatch(mention.Text) && answered.IsMatch(mention.Text)));

    [Fact]
    public void Every_composed_sound_event_name_matches_a_sound_bank() => AssertAll(
        InCode.Where(mention => mention.IsPattern || IsStem(mention)),
        mention => IsStem(mention)
            ? answered.IsMatch(mention.Text + "_PRESS")
            : listed.Any(mention.ToRegex().IsMatch) || answered.IsMatch(mention.Text.Replace(Mention.Hole, "PARAGON")));

    [Fact]
    public void Every_sound_event_pattern_has_sounds_for_each_wizard_and_unit()
    {
        var patterns = typeof(AudioEvents).GetFields().Select(field => field.GetValue(null)).ToList();
        var ofWizards = patterns.OfType<AudioEventCacheVO>().SelectMany(line => new[] { line.Phase1, line.Phase2 })
            .Concat(patterns.OfType<AudioEventCache<WizardType>>());
        AssertAll<string>(
            [
                .. ofWizards.SelectMany(pattern => Values<WizardType>().Select(pattern.Name)),
                .. patterns.OfType<AudioEventCache<Battle.UnitType>>()
                    .SelectMany(pattern => Values<Battle.UnitType>().Select(pattern.Name)),
            ],
            answered.IsMatch);
    }

    [Fact]
    public void Sound_bank_patterns_are_not_too_general() =>
        AssertAll(listed, name => !Regex.IsMatch(name, @"^([A-Z]*_?\*|\*_[A-Z]+)$"));

    /// <summary>Whether the class appends an ending such as "_PRESS" to the name before it posts the event.</summary>
    private static bool IsStem(Mention name) => !name.IsPattern && !Posted.IsMatch(name.Before)
        && (name.Before.Contains("OnButton(") || Stems[name.Class].Contains(name.Text)
            || ((Stems[name.Class].Contains("") || Choosers.Contains(name.Class)) && !name.Before.Contains("const ")));
}
