namespace Gloamcraft.Platform;

/// <summary>
/// A picture of a sheet: its rectangle in pixels from the top left, the borders that keep their size when it is
/// stretched, and the margins that are drawn outside its nominal size.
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
/// A folder of small pictures, packed into one texture when it is loaded, at the screen's height. Its file names the folder
/// and tells borders and margins (left, top, right, bottom), in the pictures' own units:
/// <code>
/// &lt;Sheet folder="Atlases/General"&gt;
///   &lt;Picture name="ui_popup" border="24 24 24 24" expand="4 4 4 12"/&gt;
/// &lt;/Sheet&gt;
/// </code>
/// </summary>
public sealed class Sheet : EngineObject, ICustomContent
{
    private readonly List<SheetPicture> pictures = [];
    private SheetTexture? texture;

    public Texture Texture => texture ?? throw new InvalidOperationException($"The sheet '{Name}' has no pictures.");

    /// <summary>The screen height for which the pictures are packed.</summary>
    public int ResolutionHeight { get; private set; } = Screen.DefaultHeight;

    /// <summary>In order of their names.</summary>
    public IReadOnlyList<SheetPicture> Pictures => pictures;

    void ICustomContent.ReadContent(ContentElement element)
    {
        string folder = element["folder"] ?? "";
        var files = new List<PictureFile>();
        foreach (ContentFile file in Content.Files)
        {
            if (file.Extension is ".svg" or ".png" && IsDirectlyIn(folder, file.Path))
                files.Add(new PictureFile(file));
        }
        if (folder == "" || files.Count == 0)
        {
            element.Report($"the folder '{folder}' has no pictures");
            return;
        }
        files.Sort((a, b) => string.CompareOrdinal(a.Name, b.Name));
        Pack(files, ReadMargins(element, files));
    }

    internal void Pack(IReadOnlyList<PictureFile> files, IReadOnlyDictionary<string, (Vector4 Border, Vector4 Expand)> margins)
    {
        ResolutionHeight = Screen.FullHeight;
        texture = new SheetTexture(Name, files, (float)ResolutionHeight / Screen.DefaultHeight);
        float scale = texture.Scale;
        for (int i = 0; i < files.Count; i++)
        {
            (int x, int y, int width, int height) = texture.Places[i];
            (Vector4 border, Vector4 expand) = margins.GetValueOrDefault(files[i].Name);
            pictures.Add(new SheetPicture(files[i].Name, x, y, width, height)
            {
                BorderLeft = Pixels(border.x), BorderTop = Pixels(border.y),
                BorderRight = Pixels(border.z), BorderBottom = Pixels(border.w),
                ExpandLeft = Pixels(expand.x), ExpandTop = Pixels(expand.y),
                ExpandRight = Pixels(expand.z), ExpandBottom = Pixels(expand.w),
            });
        }

        int Pixels(float units) => (int)MathF.Round(units * scale);
    }

    protected internal override void EngineDestroy() => DestroyNow(texture);

    private static bool IsDirectlyIn(string folder, string path) =>
        path.Length > folder.Length && path[folder.Length] == '/' && path.StartsWith(folder, StringComparison.OrdinalIgnoreCase)
        && path.IndexOf('/', folder.Length + 1) < 0;

    private static Dictionary<string, (Vector4, Vector4)> ReadMargins(ContentElement element, List<PictureFile> files)
    {
        var margins = new Dictionary<string, (Vector4, Vector4)>();
        foreach (ContentElement child in element.Children)
        {
            string name = child["name"] ?? "";
            if (child.Name != "Picture" || !files.Exists(file => file.Name == name))
                child.Report($"the folder has no picture '{name}'");
            margins[name] = (child.Get<Vector4>("border"), child.Get<Vector4>("expand"));
        }
        return margins;
    }
}
