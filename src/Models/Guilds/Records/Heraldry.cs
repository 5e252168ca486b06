namespace Gloamcraft.Models;

/// <summary>
/// The parts from which guild emblems are composed. The id selects one element from each list. If the lengths of the lists
/// have no common divisor, consecutive ids differ in every part and no two emblems are equal. Guilds store the id, so
/// changing the length of a list changes the emblems of all guilds.
/// </summary>
public sealed class Heraldry : DataAsset
{
    [Authored(Required = true)] private Texture drawing;

    /// <summary>The outlines of shields and the patterns on them, as SVG paths.</summary>
    [Authored] private List<Figure> shapes = [];
    [Authored] private List<Figure> divisions = [];
    [Authored] private List<Tincture> colours = [];
    [Authored] private List<Figure> symbols = [];

    public Texture Compose(string name, int id)
    {
        T Pick<T>(List<T> list) => list[(int)((uint)(id - 1) % list.Count)];
        var colour = Pick(colours);
        var symbol = Pick(symbols);
        return drawing.Vary(name, new Dictionary<string, string>
        {
            ["shape"] = Pick(shapes).Path,
            ["division"] = Pick(divisions).Path,
            ["symbol"] = symbol.Path,
            ["detail"] = symbol.Detail,
            ["light"] = colour.Light,
            ["dark"] = colour.Dark,
            ["metal"] = colour.Metal,
        });
    }

    public sealed class Figure
    {
        public string Path = "";

        /// <summary>Dark lines that are drawn on top.</summary>
        public string Detail = "";
    }

    public sealed class Tincture
    {
        public string Light = "";
        public string Dark = "";

        /// <summary>The colour of the symbol.</summary>
        public string Metal = "";
    }
}
