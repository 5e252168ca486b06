/*
 * Looks for translated texts that are too long for the labels that show them. Both tests copy
 * widgets from the templates into a LayoutStage, put in the text of each language, process it at
 * once and read LastTextDidNotFit. Languages supplies one dictionary of keys and texts for each
 * translation folder, with the embedded default in front.
 */
using System.Linq;
using System.Text;

namespace Gloamcraft.Client.Tests;

public sealed class LabelSizeTests
{
    /// <summary>Checks labels with a fixed size in their template.</summary>
    [Fact]
    public void Labels_have_room_for_their_texts_in_every_language()
    {
        using var stage = new LayoutStage(1422, 800);
        var languages = Languages();
        var cut = new List<string>();
        var tried = 0;
        foreach (var file in Content.Files.Where(file => file.IsBelow("UIPrefabs/")).ToList())
        {
            if (Content.Load<SceneObject>(file.Path) is not { } template)
                continue;
            foreach (var label in template.GetComponentsInChildren<NLocalizedLabel>(true).Where(HasSizeOfItsOwn))
            {
                // The label is copied alone below the root, so neither its siblings nor its
                // parents in the template affect the measurement.
                var copy = GuiUtil.InstantiateNComponent(stage.Root, label)!;
                // A language without this key yields null, which OfType drops; such a gap is not
                // counted as a text that was tried.
                foreach (var text in languages.Select(texts => texts.GetValueOrDefault(label.KeyTemplate!)).OfType<string>())
                {
                    tried++;
                    copy.Label!.Text = text;
                    copy.Label.ProcessTextImmediately();
                    if (copy.Label.LastTextDidNotFit)
                        cut.Add($"{file.Path}: {label.Name} has no room for '{text}'");
                }
                EngineObject.DestroyNow(copy.SceneObject);
            }
        }
        // If the filters matched nothing, the list of cut texts would be empty as well, so a
        // minimum number of tries is required.
        Assert.True(tried > 100);
        Assert.True(cut.Count == 0, string.Join('\n', cut.Distinct()));
    }

    /// <summary>In a small window, the width of each letter is rounded up.</summary>
    [Theory]
    [InlineData("main_screen_remaining_time_with_days", 6, 20)]
    [InlineData("main_screen_remaining_time_with_hours", 23, 58)]
    public void Guild_chest_countdown_fits_its_label_in_every_language(string key, int first, int second)
    {
        using var stage = new LayoutStage(936, 527);
        var widget = GuiUtil.InstantiateNComponent(stage.Root, "UIPrefabs/Guilds/Chest/Widget")!;
        var running = widget.SceneObject.GetComponentsInChildren<NGroup>(true).Single(group => group.Name == "Running");
        widget.Visible = true;
        running.Visible = true;
        stage.Host.Step();
        var label = running.MainLabel!.Label!;
        foreach (var texts in Languages())
        {
            // The time is formatted first and then placed in the timer's text. The indexer throws
            // when a language lacks either key, so a missing translation fails here too.
            var time = string.Format(texts[key], first, second);
            var text = string.Format(texts["guild_chest_widget_timer"], time);
            label.Text = text;
            label.ProcessTextImmediately();
            Assert.False(label.LastTextDidNotFit, text);
        }
    }

    /// <summary>
    /// A label that takes its width from its left and right offsets, or from relative settings,
    /// depends on its surroundings and can't be judged as a lone copy.
    /// </summary>
    private static bool HasSizeOfItsOwn(NLocalizedLabel label) =>
        label is { Label: not null, KeyTemplate.Length: > 0, Width: > 0 }
        && label.LayoutSettings is null or { LeftAndRightOffsetSet: false }
        && label.LayoutSettings is not NRelativeSettings;

    /// <summary>
    /// Two path segments identify a language: "Translations/xx/more/file" becomes
    /// "Translations/xx", and Distinct leaves one entry for each folder.
    /// </summary>
    private static List<Dictionary<string, string>> Languages()
    {
        var translations = Content.Files.Where(file => file.IsBelow("Translations/"))
            .Select(file => string.Join('/', file.Path.Split('/').Take(2))).Distinct();
        return translations.Prepend(LocalizationSettings.DefaultEmbeddedPath).Select(TextsIn).ToList();
    }

    /// <summary>
    /// The slash keeps a folder from also matching others whose names merely begin with its name.
    /// DistinctBy keeps the first text of a key found in several files, where ToDictionary would
    /// throw.
    /// </summary>
    private static Dictionary<string, string> TextsIn(string folder) =>
        Content.Files.Where(file => file.IsBelow(folder + "/"))
            .SelectMany(file => LocalizationFileParser.Parse(Encoding.UTF8.GetBytes(file.ReadText())))
            .DistinctBy(entry => entry.Key).ToDictionary(entry => entry.Key, entry => entry.Value);
}
