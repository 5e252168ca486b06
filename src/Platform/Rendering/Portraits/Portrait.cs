using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Gloamcraft.Platform;

/// <summary>
/// Describes how a picture is painted from the templates of figures. The picture is stored next to this file with the same name,
/// and the running game only loads the picture. "painted" is a value for its content, by which a check recognises outdated
/// pictures.
/// <code>
/// &lt;Portrait size="320 400" backdrop="path/of/a/drawing" tone="#e8893a"&gt;     transparent without a backdrop
///   &lt;Figure template="path" clip="path" time="0" pos="0 0.2 0" rot="0 -20 0" scale="1"/&gt;
/// &lt;/Portrait&gt;
/// </code>
/// "tone" is the colour of the light from behind. Like all attributes, it is also a value for the drawing. "side" is the colour
/// of the cloth. The attributes of figures are described at <see cref="PortraitFigure"/>.
/// <para>
/// The picture of a spell also has a "scene", which is a drawing in front of the backdrop. Its groups with display="var(--front,
/// none)" are only drawn in front of the figures, and those with display="var(--behind, inline)" only behind them. "wash" is the
/// colour of the light that the spell casts on the figures, and its alpha is the strength of this light.
/// </para>
/// </summary>
public sealed partial class Portrait : DataAsset, ICustomContent
{
    /// <summary>
    /// Larger than the rounding differences between machines, and smaller than the effect of any visible change.
    /// </summary>
    private const double Tolerance = 0.02;

    private ContentElement source;

    internal List<PortraitFigure> Figures { get; } = [];
    internal PictureFile? Backdrop { get; private set; }
    internal PictureFile? Scene { get; private set; }
    internal PictureFile? SceneFront { get; private set; }
    internal Vector2 Size => source.Get("size", new Vector2(320, 400));
    internal Color Tone => source.Get("tone", new Color(0.8f, 0.7f, 1));
    internal Color Wash => source.Get("wash", Color.Clear);
    internal Color Side => source.Get("side", new Color(0.3f, 0.61f, 0.94f));

    /// <summary>True when the picture is missing or no longer matches the files.</summary>
    public bool IsStale =>
        !Pictures.Any() || !(Math.Abs(source.Get("painted", 0d) - Fingerprint()) < Tolerance);

    private ContentFile OwnFile => Content.Files.First(file => file.DisplayName == source.FileName);

    private IEnumerable<ContentFile> Pictures => Files(OwnFile.Path).Where(file => file.Extension is ".png" or ".jpg");

    [GeneratedRegex("""(<Portrait\b[^>]*?)( painted="[^"]*")?>""")]
    private static partial Regex Head { get; }

    public static void Check(object value, Action<object, string> report)
    {
        if (value is Portrait { IsStale: true })
            report(value, "its picture is missing or out of date: 'game portraits' paints it");
    }

    /// <summary>Writes the picture and updates the value in this file. Returns the path of the picture.</summary>
    public string Paint()
    {
        var own = OwnFile.DiskPath ?? throw new IOException($"The portrait '{Name}' is no loose file.");
        var (bytes, extension) = new PortraitPainter(this).Paint();
        foreach (var old in Pictures)
            File.Delete(old.DiskPath!);
        var picture = Path.ChangeExtension(own, extension);
        File.WriteAllBytes(picture, bytes);
        var mark = Fingerprint().ToString("0.000", CultureInfo.InvariantCulture);
        File.WriteAllText(own, Head.Replace(File.ReadAllText(own), $"$1 painted=\"{mark}\">", 1));
        return picture;
    }

    void ICustomContent.ReadContent(ContentElement element)
    {
        source = element;
        var values = element.Attributes.ToDictionary();
        Backdrop = Drawing("backdrop", values);
        Scene = Drawing("scene", values);
        SceneFront = Drawing("scene", new Dictionary<string, string>(values) { ["behind"] = "none", ["front"] = "inline" });

        foreach (var child in element.Children)
        {
            if (child.Name == "Figure" && child.Get<SceneObject>("template") is { } template)
                Figures.Add(new PortraitFigure(template, child));
            else
                child.Report("a portrait holds figures, each with a template");
        }

        PictureFile? Drawing(string attribute, Dictionary<string, string> given)
        {
            if (element[attribute] is not { } path)
                return null;
            if (Files(path).FirstOrDefault(file => file.Extension == ".svg") is { } file)
                return new PictureFile(file, values: given);
            element.Report($"there is no drawing '{path}'");
            return null;
        }
    }

    private static IEnumerable<ContentFile> Files(string path) =>
        Content.Files.Where(file => file.Path.Equals(path, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Returns a weighted sum of all visible data. A hash wouldn't work, because rounding errors differ between machines.
    /// </summary>
    private double Fingerprint()
    {
        var shown = PortraitFigure.Gather(Figures, closeUp: false);
        double sum = (uint)StateNames.Hash($"{Size} {Tone} {Side} {Backdrop?.ReadText().ReplaceLineEndings("")}"
            + Scene?.ReadText().ReplaceLineEndings("") + source["wash"]) % 1000;
        for (var i = 0; i < shown.Positions.Count; i++)
        {
            var place = shown.Positions[i];
            var color = (Color)shown.Colors[i];
            var seen = place.x + 2 * place.y + 3 * place.z
                + color.r - 0.7f * color.g + 0.4f * color.b + color.a + shown.Traits[i].x;
            // The weights have no regular pattern, so that changes of symmetric bodies don't cancel each other out.
            sum += seen * Math.Sin((double)i * i);
        }

        return sum;
    }
}
