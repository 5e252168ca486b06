namespace Gloamcraft.Client;

/// <summary>The data of a tile. If the last tile is alone in its row, it is centred.</summary>
public sealed record NewsData(MailWrapper News, bool IsCentered);
