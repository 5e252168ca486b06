using System.Linq;
using System.Text.RegularExpressions;
using static Gloamcraft.Client.Tests.Mentions;

namespace Gloamcraft.Client.Tests;

public class SoundNamesTests
{
    private static readonly Regex Posted =
        new(@"(PostEvent|PlaySound|PostAudioEvent|AudioUtil\.OnPress)\(", RegexOptions.RightToLeft);
    private static readonly Regex Shouted = new("^[A-Z][A-Z0-9]*(_[A-Z0-9]+)+$");

    /// <summary>An event is known by the call that it stands in, or by a first word that the banks' events have too.</summary>
    [Fact]
    public void Every_event_that_is_written_down_has_a_sound_or_a_listed_silence()
    {
        ClientProgram.RegisterContent();
        var listed = Platform.Content.LoadAll<SoundBankFile>("Audio/Parts")
            .SelectMany(bank => bank.events).SelectMany(soundEvent => soundEvent.names).ToList();
        var known = new Regex($"^({string.Join('|', listed.Select(name => Regex.Escape(name).Replace(@"\*", ".*")))})$");
        var families = listed.Select(name => name.Split('_')[0]).ToHashSet();
        var inCode = InClient.Where(mention => Shouted.IsMatch(mention.Text) && !mention.IsPattern
            && (families.Contains(mention.Text.Split('_')[0])
                || Posted.IsMatch(mention.Before) && !mention.Before.Contains('+')));
        // The settings name each battleground's music as a scene that is entered.
        var inContent = InContent.Where(mention => Regex.IsMatch(mention.Before, "(AudioEvent|(Enter|Exit)EventName)$"))
            .Select(mention => mention.File == "AudioSettings.xml"
                ? mention with { Text = GuiAudioSettingsZL.EnterScene + mention.Text.ToUpperInvariant() }
                : mention);

        AssertAll(inCode.Concat(inContent), mention => known.IsMatch(mention.Text));
    }
}
