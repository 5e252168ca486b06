using System.Linq;
using System.Text.RegularExpressions;
using static Gloamcraft.Client.Tests.Mentions;
using static Gloamcraft.Client.Tests.Series;

namespace Gloamcraft.Client.Tests;

/// <summary>
/// Every event has a sound or a listed silence. A name that is written down whole is listed whole, for a "*" would also take
/// its misspellings. Only buttons are left to one: each clicks, whatever it is called.
/// </summary>
public class SoundNamesTests
{
    private static readonly Regex Posted =
        new(@"(PostEvent|PlaySound|PostAudioEvent|AudioUtil\.OnPress)\(", RegexOptions.RightToLeft);
    private static readonly Regex Shouted = new(@"^[A-Z][A-Z0-9]*(_([A-Z0-9]|\{\})*)+$");
    private static readonly Regex OfButton = new("^UI_.*_(PRESS|RELEASE)$");

    /// <summary>What each class adds an ending to; empty where that is no constant.</summary>
    private static readonly ILookup<string, string> Stems = InClient
        .Where(mention => Regex.IsMatch(mention.Text, mention.Before.Contains('+') ? "_(PRESS|IN)$" : "^_PRESS$"))
        .ToLookup(mention => mention.Class, mention => mention.Text[..mention.Text.LastIndexOf('_')]);

    /// <summary>These choose a button's stem when it is pressed.</summary>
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

    /// <summary>An event is known by the call that it stands in, or by a first word that the banks' events have too.</summary>
    private IEnumerable<Mention> InCode
    {
        get
        {
            var families = listed.Select(name => name.Split('_')[0]).ToHashSet();
            return InClient.Where(mention => Shouted.IsMatch(mention.Text) && (families.Contains(mention.Text.Split('_')[0])
                || (Posted.IsMatch(mention.Before) && !mention.Before.Contains('+'))));
        }
    }

    /// <summary>The settings name each battleground's music as a scene that is entered.</summary>
    private static IEnumerable<Mention> InTemplates =>
        InContent.Where(mention => Regex.IsMatch(mention.Before, "(AudioEvent|(Enter|Exit)EventName)$")
                || (Shouted.IsMatch(mention.Text) && mention.Before is not ("names" or "keywords" or "parameter")))
            .Select(mention => mention.File == "AudioSettings.xml"
                ? mention with { Text = GuiAudioSettingsZL.EnterScene + mention.Text.ToUpperInvariant() }
                : mention);

    [Fact]
    public void A_name_that_is_written_whole_is_listed_whole() => AssertAll(
        InCode.Concat(InTemplates).Where(mention => !mention.IsPattern && !IsStem(mention)),
        mention => listed.Contains(mention.Text) || (OfButton.IsMatch(mention.Text) && answered.IsMatch(mention.Text)));

    [Fact]
    public void A_name_that_is_put_together_has_an_answer() => AssertAll(
        InCode.Where(mention => mention.IsPattern || IsStem(mention)),
        mention => IsStem(mention)
            ? answered.IsMatch(mention.Text + "_PRESS")
            : listed.Any(mention.ToRegex().IsMatch) || answered.IsMatch(mention.Text.Replace(Mention.Hole, "PARAGON")));

    [Fact]
    public void Each_wizard_and_unit_is_answered_in_every_pattern()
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
    public void No_bank_answers_whatever_begins_or_ends_with_one_word() =>
        AssertAll(listed, name => !Regex.IsMatch(name, @"^([A-Z]*_?\*|\*_[A-Z]+)$"));

    /// <summary>Not posted as it stands, in a class that adds "_PRESS" and the like.</summary>
    private static bool IsStem(Mention name) => !name.IsPattern && !Posted.IsMatch(name.Before)
        && (name.Before.Contains("OnButton(") || Stems[name.Class].Contains(name.Text)
            || ((Stems[name.Class].Contains("") || Choosers.Contains(name.Class)) && !name.Before.Contains("const ")));
}
