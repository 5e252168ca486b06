using System.Globalization;
using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// A picture in a sheet. It has a rectangle in pixels from the top left corner, borders that aren't stretched, and margins that
/// are drawn outside of its nominal size.
/// </summary>
public sealed record SheetPicture(string Name, int X, int Y, int Width, int Height)
{
    public int BorderLeft { get; init; }
    public int BorderRight { get; init; }
    public int BorderTop { get; init; }
    public int BorderBottom { get; init; }
    public int ExpandLeft { get; init; }
    public int ExpandRight { get; init; }
    public int ExpandTop { get; init; }
    public int ExpandBottom { get; init; }
}

/// <summary>
/// Small pictures that are packed into one texture when the sheet is loaded, in the resolution of the screen. They are the files
/// of a folder, and further pictures that are made from shared drawings. Borders and margins are in the order left, top, right,
/// bottom and in the units of the picture. They can be specified here or in the drawing.
/// <code>
/// &lt;Sheet folder="Atlases/General"&gt;
///   &lt;Picture name="wood" border="24 24 24 24" expand="4 4 4 12"/&gt;
///   &lt;Picture name="ui_btn_green" drawing="Atlases/Shapes/Button" tone="#6f9a43"/&gt;
///   &lt;Series name="ui_num" from="0" to="13" drawing="Atlases/Shapes/Number"/&gt;
/// &lt;/Sheet&gt;
/// </code>
/// A series creates one picture for each number, which is added to its name. The drawing gets the values "digits", "tens" and
/// "ones".
/// </summary>
public sealed class Sheet : EngineObject, ICustomContent
{
    private readonly List<SheetPicture> pictures = [];
    private SheetTexture? texture;

    public Texture Texture => texture ?? throw new InvalidOperationException($"The sheet '{Name}' has no pictures.");

    /// <summary>The height of the screen for which the pictures were packed.</summary>
    public int ResolutionHeight { get; private set; } = Screen.DefaultHeight;

    /// <summary>Sorted by name.</summary>
    public IReadOnlyList<SheetPicture> Pictures => pictures;

    void ICustomContent.ReadContent(ContentElement element)
    {
        var folder = element["folder"] ?? "";
        var files = new List<PictureFile>();
        foreach (var file in Content.Files)
        {
            if (file.Extension is ".svg" or ".png" && IsDirectlyIn(folder, file.Path))
                files.Add(new PictureFile(file));
        }
        foreach (var child in element.Children)
        {
            if (child.Name == "Series")
                ReadSeries(child, files);
            else
                ReadPicture(child, child["name"] ?? "", [], files);
        }
        if (files.Count == 0)
        {
            element.Report("the sheet has no pictures");
            return;
        }
        files.Sort((a, b) => string.CompareOrdinal(a.Name, b.Name));
        Pack(files);
    }

    private void Pack(List<PictureFile> files)
    {
        ResolutionHeight = Screen.FullHeight;
        texture = new SheetTexture(Name, files, (float)ResolutionHeight / Screen.DefaultHeight);
        var scale = texture.Scale;
        for (var i = 0; i < files.Count; i++)
        {
            (var x, var y, var width, var height) = texture.Places[i];
            var border = files[i].Border;
            var expand = files[i].Expand;
            pictures.Add(new SheetPicture(files[i].Name, x, y, width, height)
            {
                BorderLeft = Pixels(border.x),
                BorderTop = Pixels(border.y),
                BorderRight = Pixels(border.z),
                BorderBottom = Pixels(border.w),
                ExpandLeft = Pixels(expand.x),
                ExpandTop = Pixels(expand.y),
                ExpandRight = Pixels(expand.z),
                ExpandBottom = Pixels(expand.w),
            });
        }

        int Pixels(float units) => (int)MathF.Round(units * scale);
    }

    protected internal override void EngineDestroy() => DestroyNow(texture);

    private static bool IsDirectlyIn(string folder, string path) =>
        path.Length > folder.Length && path[folder.Length] == '/' && path.StartsWith(folder, StringComparison.OrdinalIgnoreCase)
        && path.IndexOf('/', folder.Length + 1) < 0;

    private static void ReadSeries(ContentElement element, List<PictureFile> files)
    {
        for (var number = element.Get("from", 0); number <= element.Get("to", 0); number++)
        {
            var digits = number.ToString(CultureInfo.InvariantCulture);
            var values = new Dictionary<string, string>
            {
                ["digits"] = number < 10 ? "1" : "2",
                ["tens"] = digits[..1],
                ["ones"] = digits[^1..],
            };
            ReadPicture(element, element["name"] + digits, values, files);
        }
    }

    private static void ReadPicture(
        ContentElement element, string name, Dictionary<string, string> values, List<PictureFile> files)
    {
        var picture = files.Find(file => file.Name == name);
        if (element["drawing"] is { } drawing)
        {
            // Exists must be called first, because it mounts the bundle that contains the drawing.
            ContentFile? file = !Content.Exists(drawing) ? null
                : Content.Files.FirstOrDefault(file =>
                    file.Extension == ".svg" && file.Path.Equals(drawing, StringComparison.OrdinalIgnoreCase));
            if (file == null || picture != null)
            {
                element.Report(file == null ? $"there is no drawing '{drawing}'" : $"there are two pictures '{name}'");
                return;
            }
            foreach (var (key, value) in element.Attributes)
                values[key] = value;
            files.Add(picture = new PictureFile(file, name, values));
        }
        if (picture == null)
        {
            element.Report($"the folder has no picture '{name}'");
            return;
        }
        picture.Border = element.Get("border", picture.Border);
        picture.Expand = element.Get("expand", picture.Expand);
    }
}
