using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// Records the largest size at which each picture is shown. Pictures with the same folder and size, such as cards, count as one.
/// </summary>
internal sealed class PictureUses
{
    /// <summary>How much larger than shown a picture may be. This leaves room for a screen of twice the height.</summary>
    private const float MostExcess = 2;

    private readonly ILookup<string, string> folders = Content.Files.Where(file => file.Extension is ".svg" or ".png" or ".jpg")
        .ToLookup(file => file.Name, file => file.Path[..^file.Name.Length]);
    private readonly Dictionary<(string Folder, int Width, int Height), (string Name, float Share)> largest = [];

    public IEnumerable<string> Oversized => largest
        .Where(use => use.Value.Share * MostExcess < 1)
        .Select(use => $"{use.Key} '{use.Value.Name}' is shown at no more than {use.Value.Share:P0} of its size");

    /// <summary>
    /// Notes all visible pictures except cards. At their largest, they are on the big card, which is a 3D object and not a
    /// widget.
    /// </summary>
    public void Note()
    {
        foreach (var component in VisibleGui.Components())
        {
            if (component.Texture is not { mainTexture: { } picture } widget || !folders.Contains(picture.Name)
                || folders[picture.Name].Contains(CardResources.SpellFolder))
            {
                continue;
            }

            var share = Math.Max(
                component.Width / widget.uvRect.width / picture.Width, component.Height / widget.uvRect.height / picture.Height);
            var series = (folders[picture.Name].First(), picture.Width, picture.Height);
            if (share > largest.GetValueOrDefault(series).Share)
                largest[series] = (picture.Name, share);
        }
    }
}
