using System.Globalization;

namespace Gloamcraft.Models;

/// <summary>The sign of a guild. There is one instance for each id.</summary>
public sealed class GuildEmblem
{
    public const int NoEmblemId = 0;
    public const int DefaultEmblemId = 1;

    private const string Folder = "UITextures/Guilds/Emblems/";

    private static readonly Dictionary<int, GuildEmblem> Emblems = [];

    private Texture? texture;

    private GuildEmblem(int id) => Id = id;

    public static GuildEmblem NoEmblem => Get(NoEmblemId);
    public static GuildEmblem DefaultEmblem => Get(DefaultEmblemId);

    public int Id { get; }
    public bool HasEmblem => Id != NoEmblemId;
    public Texture? Texture => GetTexture(false);

    public static implicit operator GuildEmblem(int id) => Get(id);

    public static implicit operator int(GuildEmblem emblem) => emblem.Id;

    public static GuildEmblem Get(int id) => Emblems.TryGetValue(id, out var emblem) ? emblem : Emblems[id] = new GuildEmblem(id);

    public static Texture? GetTexture(int id, bool useNoEmblemTexture) => Get(id).GetTexture(useNoEmblemTexture);

    /// <summary>An emblem that has no picture of its own is put together by <see cref="Heraldry"/>.</summary>
    public Texture? GetTexture(bool useNoEmblemTexture)
    {
        if (!HasEmblem && !useNoEmblemTexture)
            return null;
        if (texture.Alive())
            return texture;
        string name = string.Create(CultureInfo.InvariantCulture, $"guild_emblem_{Id:000}"), path = $"{Folder}{name}.png";
        return texture = NResources.IsValid(path)
            ? NResources.Load<Texture>(path)
            : NResources.Load<Heraldry>(Folder + nameof(Heraldry))?.Compose(name, Id);
    }
}
