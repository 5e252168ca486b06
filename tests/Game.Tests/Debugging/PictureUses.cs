using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// The largest size at which each picture was seen. Pictures of one folder and one size stand in for each other, as cards do.
/// </summary>
internal sealed class PictureUses
{
    /// <summary>Room for a screen of twice the height.</summary>
    private const float MostExcess = 2;

    private readonly ILookup<string, string> folders = Content.Files.Where(file => file.Extension is ".svg" or ".png" or ".jpg")
        .ToLookup(file => file.Name, file => file.Path[..^file.Name.Length]);
    private readonly Dictionary<(string Folder, int Width, int Height), (string Name, float Share)> largest = [];

    public IEnumerable<string> Oversized => largest
        .Where(use => use.Value.Share * MostExcess < 1)
        .Select(use => $"{use.Key} '{use.Value.Name}' is shown at no more than {use.Value.Share:P0} of its size");

    /// <summary>Cards are left out: at their largest they cover the big card, which is a body and no widget.</summary>
    public void Note()
    {
        foreach (var component in Sight.Seen())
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
