using System.Globalization;

namespace Gloamcraft.Client;

/// <summary>The sign of a guild. There is one instance for each id.</summary>
public sealed class GuildEmblem
{
    public const int NoEmblemId = 0;
    public const int DefaultEmblemId = 1;

    private static readonly Dictionary<int, GuildEmblem> emblems = [];

    private GuildEmblem(int id) => Id = id;

    public static GuildEmblem NoEmblem => Get(NoEmblemId);
    public static GuildEmblem DefaultEmblem => Get(DefaultEmblemId);

    public int Id { get; }
    public bool HasEmblem => Id != NoEmblemId;
    public Texture? Texture => GetTexture(false);

    public static implicit operator GuildEmblem(int id) => Get(id);

    public static implicit operator int(GuildEmblem emblem) => emblem.Id;

    public static GuildEmblem Get(int id) => emblems.TryGetValue(id, out var emblem) ? emblem : emblems[id] = new GuildEmblem(id);

    public static Texture? GetTexture(int id, bool useNoEmblemTexture) => id == NoEmblemId && !useNoEmblemTexture
        ? null
        : NResources.Load<Texture>(string.Create(
            CultureInfo.InvariantCulture, $"UITextures/Guilds/Emblems/guild_emblem_{id:000}.png"));

    public Texture? GetTexture(bool useNoEmblemTexture) => GetTexture(Id, useNoEmblemTexture);
}
