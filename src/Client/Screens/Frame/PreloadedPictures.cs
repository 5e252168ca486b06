namespace Gloamcraft.Client;

/// <summary>
/// Loads and draws pictures from the network before they are shown. They stay loaded as long as this object holds them.
/// </summary>
internal sealed class PreloadedPictures
{
    private readonly List<string> addresses = [];

    public void Hold(IEnumerable<string> more)
    {
        foreach (var address in more)
        {
            if (addresses.Contains(address))
                continue;
            addresses.Add(address);
            TextureProvider.Instance.Acquire(address, DrawAhead);
        }
    }

    public void Release()
    {
        foreach (var address in addresses)
            TextureProvider.Instance.Release(address, DrawAhead);
        addresses.Clear();
    }

    private static void DrawAhead(Texture? picture) => _ = Texture.DrawAhead([picture]);
}
