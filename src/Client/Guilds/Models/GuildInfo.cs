namespace Gloamcraft.Client;

/// <summary>The client's record of a guild.</summary>
[Shell]
public partial class GuildInfo
{
    public GuildEmblem Emblem { get; set; } = GuildEmblem.DefaultEmblem;
}
