namespace Gloamcraft.Models;

/// <summary>
/// The parts of which guild emblems are put together. The id picks one of each list; as long as the lengths of the lists share
/// no divisor, neighbours differ in everything and no two emblems are alike. Guilds keep their id, so a list that changes its
/// length changes every guild's emblem.
/// </summary>
public sealed class Heraldry : DataAsset
{
    [Authored(Required = true)] private Texture drawing;

    /// <summary>Outlines of shields, and the patterns on them, as paths.</summary>
    [Authored] private List<Figure> shapes = [];
    [Authored] private List<Figure> divisions = [];
    [Authored] private List<Tincture> colours = [];
    [Authored] private List<Figure> symbols = [];

    public Texture Compose(string name, int id)
    {
        T Pick<T>(List<T> list) => list[(int)((uint)(id - 1) % list.Count)];
        var (colour, symbol) = (Pick(colours), Pick(symbols));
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

        /// <summary>Dark lines on top.</summary>
        public string Detail = "";
    }

    public sealed class Tincture
    {
        public string Light = "";
        public string Dark = "";

        /// <summary>Of the symbol.</summary>
        public string Metal = "";
    }
}
