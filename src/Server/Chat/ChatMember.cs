namespace Gloamcraft.Server;

/// <summary>A player who is connected to a chat room.</summary>
internal sealed record ChatMember(string Room, long Player, string Alias)
{
    public static ChatMember For(Player player, string room) => new(room, player.Id, player.Info.name ?? "");

    public string User => Player.ToString(System.Globalization.CultureInfo.InvariantCulture);
}
